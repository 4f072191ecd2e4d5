import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { useAppDispatch } from '@/core/store/hooks'
import { Carousel } from '@/core/ui/Carousel'
import { Frame, PlatformPressable, spacings, Text, useHorizontalMargin } from '@/design'
import type { api } from '@/schema/api'
import { cardEventsOf } from './buyPortalEvents'
import { CouponSection } from './CouponSection'
import { ServerText } from './serverContent'

type Card = api.HomeCardContent.Card

export function HomeCardContent({ content: { title, cards, couponTitle, coupons } }: { content: api.HomeCardContent }) {
  return (
    <View>
      <ServerText
        value={title}
        typography="h2"
        accessibilityRole="header"
        style={[styles.title, useHorizontalMargin()]}
      />
      {cards.length > 0 && (
        <Carousel
          data={cards}
          keyExtractor={keyCardExtractor}
          contentContainerStyle={styles.row}
          renderItem={renderCardItem}
        />
      )}
      {coupons.length > 0 && <CouponSection title={couponTitle} coupons={coupons} />}
    </View>
  )
}

const keyCardExtractor = (card: Card) => String(card.type)

const renderCardItem = ({ item }: { item: Card }) => <CardItem card={item} />

function CardItem({ card }: { card: Card }) {
  const dispatch = useAppDispatch()
  const { handle } = useDeepLinking('CardItem')
  const { view, tap } = cardEventsOf(card.type) ?? {}

  useEffect(() => {
    if (view) dispatch(view.trackThunk())
  }, [view, dispatch])

  function open() {
    if (tap) dispatch(tap.trackThunk())
    handle(card.link)
  }

  return (
    <Frame>
      <PlatformPressable style={styles.card} onPress={open}>
        <Text typography="h3">{card.title}</Text>
        <Text typography="p2" color="mediumGray">
          {card.subtitle}
        </Text>
      </PlatformPressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  title: { marginTop: spacings.standard, marginBottom: spacings.micro },
  row: { paddingVertical: spacings.tiny },
  card: { paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
})
