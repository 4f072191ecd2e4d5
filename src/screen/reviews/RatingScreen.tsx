import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getReviewFeedbackOptions } from '@/core/api/endpoints/review'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppSelector } from '@/core/store/hooks'
import { CheckboxRow } from '@/core/ui/CheckboxRow'
import { FormScreen } from '@/core/ui/FormScreen'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { Avatar } from '@/core/user/Avatar'
import { ActionChip, colors, Icon, Link, Pressable, spacings, Text, TextButton, TextField } from '@/design'
import type { api } from '@/schema/api'
import { useOrder } from '@/screen/order/useOrder'
import { useRating } from './useRating'

const MAX_COMMENT_LENGTH = 1000
const STAR_COUNTS = [1, 2, 3, 4, 5]

export function RatingScreen() {
  const { itemId } = useAppRouteParams('Rating')
  const options = useLoadable({
    select: ({ reviews }) => (reviews.rating.itemId === itemId ? reviews.rating.options : undefined),
    load: () => getReviewFeedbackOptions(itemId),
    freshFor: Number.POSITIVE_INFINITY,
  })

  return <LoadableView loadable={options}>{(data) => <RatingForm options={data} />}</LoadableView>
}

function RatingForm({ options }: { options: api.ReviewFeedbackOption[] }) {
  const { userId, itemId, isSeller } = useAppRouteParams('Rating')
  const { t } = useTranslation()
  const { openContactPage } = useOrder()
  const name = useAppSelector((state) => state.entity.users[userId]?.name) ?? t('common:unknown-user')
  const itemName = useAppSelector((state) => state.entity.items[itemId]?.name)
  const rating = useRating(options)
  const { option } = rating
  const side = isSeller ? 'seller' : 'buyer'

  const footer = (
    <TextButton kind="filledPrimary" title={t('common:submit')} disabled={!rating.canSubmit} onPress={rating.submit} />
  )

  return (
    <FormScreen isBusy={rating.isBusy} footer={footer}>
      <View style={styles.head}>
        <Avatar userId={userId} size="medium" />
        <Text typography="h3" accessibilityRole="header" style={styles.centred}>
          {t(`my-reviews:rating.question-${side}`, { name })}
        </Text>
        <Text typography="p2" color="mediumGray" style={styles.centred}>
          {itemName}
        </Text>
        <View style={styles.stars}>
          {STAR_COUNTS.map((count) => (
            <RatingStarButton
              key={count}
              rating={count}
              selected={count <= (option?.starRating ?? 0)}
              onPress={() => rating.chooseStars(count)}
            />
          ))}
        </View>
      </View>
      {option && option.messages.length > 0 && (
        <View style={styles.head}>
          <Text typography="h5" style={styles.centred}>
            {option.headerMessage}
          </Text>
          <View style={styles.phrases}>
            {option.messages.map(({ id, message }) => (
              <ActionChip
                key={id}
                chipKind="choice"
                design={{ kind: 'labelOnly', label: message }}
                selected={rating.phraseIds.includes(id)}
                onPress={() => rating.togglePhrase(id)}
              />
            ))}
          </View>
        </View>
      )}
      <TextField
        kind="textarea"
        label={t('my-reviews:rating.comment')}
        optionalLabel={t('common:optional')}
        value={rating.comment}
        maxLength={MAX_COMMENT_LENGTH}
        textAreaMinHeight={100}
        onChangeText={rating.setComment}
      />
      <View>
        <CheckboxRow isChecked={rating.isConfirmed} onPress={rating.toggleConfirmed}>
          <Text typography="p3">{t(`my-reviews:rating.confirmation-${side}`)}</Text>
        </CheckboxRow>
        <Link typography="p3" style={styles.centred} onPress={openContactPage}>
          {t('my-reviews:rating.help')}
        </Link>
      </View>
    </FormScreen>
  )
}

function RatingStarButton({ rating, selected, onPress }: { rating: number; selected: boolean; onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('accessibility:rating-star-button', { rating })}
      aria-selected={selected}
      style={styles.star}
      onPress={onPress}
    >
      <Icon
        kind={selected ? 'star_full_24' : 'star_empty_24'}
        color={selected ? colors.primary : colors.lightGray}
        style={styles.glyph}
      />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: spacings.xxSmall },
  centred: { textAlign: 'center' },
  stars: { flexDirection: 'row' },
  star: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  glyph: { transform: [{ scale: 1.75 }] },
  phrases: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: spacings.tiny },
})
