import { createContext } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BottomSheetScrollView } from '@/core/ui/sheet/BottomSheetScrollView'
import { PlatformPressable, Radio, spacings, Text } from '@/design'
import { createRequiredContextHook } from '@/util/createRequiredContextHook'

export type SurveyAnswers = { met?: boolean; sold?: boolean; plans?: boolean }

export const ChatMeetupCompletionSurveyContext = createContext<
  { isSeller: boolean; answers: SurveyAnswers; setAnswers: (answers: SurveyAnswers) => void } | undefined
>(undefined)

const useChatMeetupCompletionSurveyContext = createRequiredContextHook(
  ChatMeetupCompletionSurveyContext,
  'ChatMeetupCompletionSurveyContext',
)

const TEXTS = 'chat:meetup.completion-prompt-bottom-sheet'

const useRole = () => (useChatMeetupCompletionSurveyContext().isSeller ? 'seller' : 'buyer')

export function ChatMeetupCompletionSurveyBottomSheetRoot() {
  const { t } = useTranslation()
  const role = useRole()
  return (
    <Question
      about="met"
      title={t(`${TEXTS}.root.${role}-title`)}
      yes={t(`${TEXTS}.root.yes-button-title`)}
      no={t(`${TEXTS}.root.no-button-title`)}
    />
  )
}

export function ChatMeetupCompletionSurveyBottomSheetMet() {
  const { t } = useTranslation()
  const role = useRole()
  return (
    <Question
      about="sold"
      title={t(`${TEXTS}.met.${role}-title`)}
      yes={t(`${TEXTS}.met.${role}-yes-button-title`)}
      no={t(`${TEXTS}.met.${role}-no-button-title`)}
    />
  )
}

export function ChatMeetupCompletionSurveyBottomSheetPending() {
  const { t } = useTranslation()
  return (
    <Question
      about="plans"
      title={t(`${TEXTS}.pending.title`)}
      yes={t(`${TEXTS}.pending.yes-button-title`)}
      no={t(`${TEXTS}.pending.no-button-title`)}
    />
  )
}

function Question({ about, title, yes, no }: { about: keyof SurveyAnswers; title: string; yes: string; no: string }) {
  const { answers, setAnswers } = useChatMeetupCompletionSurveyContext()

  const option = (value: boolean, label: string) => (
    <PlatformPressable
      accessibilityRole="radio"
      accessibilityState={{ checked: answers[about] === value }}
      style={styles.option}
      onPress={() => setAnswers({ ...answers, [about]: value })}
    >
      <Radio selected={answers[about] === value} />
      <Text typography="p2" style={styles.label}>
        {label}
      </Text>
    </PlatformPressable>
  )

  return (
    <BottomSheetScrollView>
      <Text typography="h3" accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <View style={styles.options}>
        {option(true, yes)}
        {option(false, no)}
      </View>
    </BottomSheetScrollView>
  )
}

const styles = StyleSheet.create({
  title: { marginVertical: spacings.tiny },
  options: { flexDirection: 'row', gap: spacings.xSmall },
  option: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall, minHeight: 48 },
  label: { flexShrink: 1 },
})
