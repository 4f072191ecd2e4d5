import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import {
  colors,
  Divider,
  Icon,
  IconButton,
  Pressable,
  spacings,
  Text,
  useHorizontalMargin,
  useHorizontalPadding,
} from '@/design'
import type { api } from '@/schema/api'
import { selectReviewHistory, setNumberNegativeFeedbackOnClose } from './reviewsSlice'

const ICON_ONLY = { type: { name: 'iconOnly' }, iconColor: colors.mediumGray } as const

const getNumberFeedback = (feedback: api.ReviewFeedbackStat[]) =>
  feedback.reduce((sum, { numReviews }) => sum + numReviews, 0)

export function ReviewsFeedback({ userId, onPress }: { userId: string; onPress: (id: number) => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { stats, options } = useAppSelector((state) => selectReviewHistory(state, userId)) ?? {}
  const isMyReviews = useAppSelector((state) => state.auth.currentUserID === userId)
  const closedAt = useAppSelector((state) => state.reviews.myReviews.numberNegativeFeedbackOnClose)
  if (!stats || options?.starRatings !== undefined) return null

  const negativeTotal = getNumberFeedback(stats.negativeFeedback)
  const hasPositive = stats.positiveFeedback.length > 0
  const showNegative = isMyReviews && stats.negativeFeedback.length > 0 && negativeTotal !== closedAt
  if (!hasPositive && !showNegative) return null

  const close = () => dispatch(setNumberNegativeFeedbackOnClose(negativeTotal))
  const negativeHeader = (
    <>
      <Title text={t('my-reviews:things-to-improve')}>
        <IconButton
          {...ICON_ONLY}
          iconKind="close_16"
          accessibilityLabel={t('accessibility:close')}
          style={styles.close}
          onPress={close}
        />
      </Title>
      <View style={[styles.row, styles.visibility]}>
        <Icon kind="view_16" color={colors.mediumGray} />
        <Text typography="p3" color="mediumGray">
          {t('my-reviews:visibility')}
        </Text>
      </View>
    </>
  )

  return (
    <>
      <Divider width="thick" />
      {hasPositive && (
        <Feedback
          feedback={stats.positiveFeedback}
          header={<Title text={t('my-reviews:known-for')} />}
          isMyReviews={isMyReviews}
          onPress={onPress}
        />
      )}
      {hasPositive && showNegative && <Divider />}
      {showNegative && (
        <Feedback isNegative isMyReviews feedback={stats.negativeFeedback} header={negativeHeader} onPress={onPress} />
      )}
      <Divider width="thick" />
    </>
  )
}

function Title({ text, children }: { text: string; children?: ReactNode }) {
  const { t } = useTranslation()
  const helpCenter = useHelpCenter()
  return (
    <View style={styles.row}>
      <Text typography="h5" accessibilityRole="header">
        {text}
      </Text>
      <IconButton
        {...ICON_ONLY}
        iconKind="help_outline_16"
        accessibilityLabel={t('accessibility:find-out-more')}
        onPress={() => helpCenter.openPath(HelpCenterUrlPaths.TOPICS.RATINGS_FOR_SELLERS)}
      />
      {children}
    </View>
  )
}

type FeedbackProps = {
  feedback: api.ReviewFeedbackStat[]
  header: ReactNode
  /** Only one's own bubbles filter the list. */
  isMyReviews: boolean
  isNegative?: boolean
  onPress: (id: number) => void
}

function Feedback({ feedback, header, isMyReviews, isNegative, onPress }: FeedbackProps) {
  const { t } = useTranslation()
  const Bubble = isMyReviews ? Pressable : View
  return (
    <View style={styles.section}>
      <View style={useHorizontalMargin()}>{header}</View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.bubbles, useHorizontalPadding()]}
      >
        {feedback.map(({ feedback: phrase, numReviews }) =>
          phrase ? (
            <Bubble
              key={phrase.id}
              accessible
              accessibilityLabel={t('my-reviews:a11y.bubble-label', { count: numReviews, message: phrase.message })}
              hitSlop={spacings.micro}
              style={[styles.bubble, isNegative && styles.negative]}
              {...(isMyReviews && {
                accessibilityRole: 'button',
                accessibilityHint: t('my-reviews:a11y.bubble-hint'),
                onPress: () => onPress(phrase.id),
              })}
            >
              <Text typography="p3">
                {numReviews > 1 && <Text typography="h6">{numReviews}</Text>}
                {numReviews > 1 && <Text color="mediumGray">{' | '}</Text>}
                {phrase.message}
              </Text>
            </Bubble>
          ) : null,
        )}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  section: { gap: spacings.micro, paddingTop: spacings.tiny, paddingBottom: spacings.xSmall },
  row: { flexDirection: 'row', alignItems: 'center' },
  close: { marginStart: 'auto' },
  visibility: { gap: spacings.micro, marginBottom: spacings.tiny },
  bubbles: { gap: spacings.tiny },
  bubble: {
    paddingVertical: spacings.tiny,
    paddingHorizontal: spacings.xxSmall,
    borderRadius: spacings.small,
    backgroundColor: colors.paperWhite,
  },
  negative: { backgroundColor: colors.ultraLightGray },
})
