/*
 * Draws the Meetup tab: a location header above a grid of items, or above a placeholder or an
 * error in the grid's place. `useMeetupHome` supplies the list and the actions, and `faceOf`
 * decides which of them fills the screen.
 */
import { useScrollToTop } from '@react-navigation/native'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { MeetupLocationTitle } from '@/core/delivery/MeetupLocationTitle'
import { ItemGrid, type ItemGridRef } from '@/core/item/grid/ItemGrid'
import { useAppSelector } from '@/core/store/hooks'
import { faceOf } from '@/core/store/pagedList'
import { AttributedString, ErrorScreenOverlay, ListZeroState, spacings } from '@/design'
import nearbyArt from '@/design/art/nearby.svg'
import { api } from '@/schema/api'
import { HomeLayoutPlaceholder } from '../HomeLayoutPlaceholder'
import { useOpenTabItem } from '../hooks/useOpenTabItem'
import { useMeetupHome } from './useMeetupHome'

const { MEETUP } = api.HomeTab

export function HomeMeetup() {
  const { data, items, distanceLimit, changeArea } = useMeetupHome()
  // The rows go along as the `itemIds` of the item page's source.
  const openItem = useOpenTabItem(MEETUP, 'Meetup', items.rows)
  // Empty while the placeholder or the error stands in the grid's place, since the grid is not
  // mounted then.
  const grid = useRef<ItemGridRef>(null)
  useScrollToTop(grid)

  // Even after a failure the location line stays: it is the way to another area.
  const header = data && (
    <View style={styles.header}>
      <MeetupLocationTitle
        locationText={data.locationComponent.locationText}
        distanceLimit={distanceLimit}
        onPress={changeArea}
      />
      <MeetupHomeHeader />
    </View>
  )

  // Only these two faces replace the grid. A list that has loaded without rows goes on to the
  // grid, which gets an `empty` element for it.
  const face = faceOf(items)
  if (face === 'loading' || face === 'failed') {
    return (
      <>
        {header}
        <View style={styles.fill}>
          {face === 'failed' ? <MeetupHomeError onPress={items.refresh} /> : <HomeLayoutPlaceholder tab={MEETUP} />}
        </View>
      </>
    )
  }

  return (
    <ItemGrid
      ref={grid}
      testID="meetup"
      list={items}
      ListHeaderComponent={header}
      empty={<MeetupHomeEmpty onPress={changeArea} />}
      onPressItem={openItem}
      // Also after a failed page.
      onEndReached={items.loadMore}
    />
  )
}

/**
 * Reads the text from the store itself. Without one it returns `undefined`, for which React draws
 * nothing.
 */
function MeetupHomeHeader() {
  const headerText = useAppSelector((state) => state.meetup.data?.headerText)
  return headerText && <AttributedString value={headerText} typography="h3" />
}

/**
 * Its button opens the same choice of area as the location line, as another area or distance may
 * have items.
 */
function MeetupHomeEmpty({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <ListZeroState
      art={nearbyArt}
      headline={t('meetup:home.empty-headline')}
      body={t('meetup:home.empty-body')}
      ctaButtonProps={{ title: t('meetup:home.empty-cta-title'), onPress }}
    />
  )
}

/**
 * Its button asks for the items of the same area again. The header above it, once an answer has
 * come, leads to another area.
 */
function MeetupHomeError({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <ErrorScreenOverlay
      errorHeadline={t('meetup:home.error-headline')}
      errorMessageBody={t('meetup:home.error-body')}
      ctaButtonProps={{ title: t('meetup:home.error-cta-title'), onPress }}
    />
  )
}

/**
 * `fill` gives the placeholder or the error the space that the header leaves.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { gap: spacings.xSmall, padding: spacings.xSmall, paddingBottom: spacings.xxSmall },
})
