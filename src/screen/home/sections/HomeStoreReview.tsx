/*
 * Shows a carousel of review cards with a title, the text, a star rating and a line that joins a
 * note with the date of posting.
 */
import { StyleSheet, View } from 'react-native'
import { DateFormat } from '@/core/format/dateTime'
import { useDateTimeFormat } from '@/core/format/dateTimeHooks'
import { Carousel } from '@/core/ui/Carousel'
import { colors, StarRating, spacings, Text, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { HomeContentWrapper } from './HomeContentWrapper'

export function HomeStoreReview({ content }: { content: api.HomeStoreReviewContent }) {
  return (
    <HomeContentWrapper title={content.title}>
      <Carousel
        data={content.reviews}
        contentContainerStyle={styles.row}
        renderItem={({ item }) => <ReviewCard review={item} />}
      />
    </HomeContentWrapper>
  )
}

/**
 * Setting accessible on the card makes a screen reader treat it as one element instead of stopping
 * at each text. The posted value is multiplied by 1000, turning seconds into the milliseconds that
 * JavaScript dates use: 1700000000 becomes 1700000000000. Without that the dates would fall in
 * early 1970.
 */
function ReviewCard({ review }: { review: api.HomeStoreReview }) {
  const { formatDate } = useDateTimeFormat()
  const width = useGrids().width(10)
  return (
    <View accessible style={[styles.card, { width }]}>
      <Text typography="h5" numberOfLines={1}>
        {review.title}
      </Text>
      <Text typography="p3" numberOfLines={3}>
        {review.content}
      </Text>
      <StarRating size="regular" rating={review.rating} style={styles.stars} />
      <Text typography="p3" color="mediumGray">
        {`${review.note} · ${formatDate(review.posted * 1000, DateFormat.DATE)}`}
      </Text>
    </View>
  )
}

/**
 * The content is centred vertically, so a short review in a stretched card has equal space above
 * and below.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: spacings.tiny },
  card: {
    justifyContent: 'center',
    gap: spacings.micro,
    padding: spacings.xSmall,
    borderRadius: 8,
    backgroundColor: colors.paperWhite,
  },
  stars: { marginVertical: spacings.micro },
})
