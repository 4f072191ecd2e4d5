/*
 * Lets the user type a goal in their own words. The text starts from the route params and stays
 * local while it is edited; only submitting from the keyboard writes it to the goal slice and
 * closes the sheet. Dismissing the sheet any other way leaves the stored description as it was.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch } from '@/core/store/hooks'
import { BottomSheetContent } from '@/core/ui/sheet/BottomSheetContent'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { spacings, Text, TextField } from '@/design'
import { setSelectedGoalDescription } from './goalSlice'

export function CustomGoalBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { initialDescription, placeholder } = useAppRouteParams('CustomGoalBottomSheet')
  // The param is read on the first render only, so a later change to it would not replace what has
  // been typed.
  const [text, setText] = useState(initialDescription)

  // The text is stored as typed, untrimmed, and an empty one is stored too.
  function submit() {
    dispatch(setSelectedGoalDescription({ goalDescription: text }))
    navigation.goBack()
  }

  return (
    <BottomSheetScreen title={t('goals:create-custom-goal')} dynamicContentHeight>
      <BottomSheetContent style={styles.content}>
        <Text typography="p2">{t('goals:what-will-you-do')}</Text>
        <TextField
          kind="text"
          typography="h1"
          autoFocus
          showDivider={false}
          returnKeyType="done"
          accessibilityLabel={t('goals:what-will-you-do')}
          placeholder={placeholder}
          value={text}
          onChangeText={setText}
          onSubmitEditing={submit}
        />
      </BottomSheetContent>
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  content: { gap: spacings.xxSmall },
})
