import { memo, useEffect } from 'react'
import { StyleSheet } from 'react-native'
import { useTrackOnSettledFocus } from '@/core/analytics/useViewEvent'
import { BaseExperimentVariant } from '@/core/experiments/flags'
import { useExperiment } from '@/core/experiments/useExperiment'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { Image, PlatformPressable, spacings } from '@/design'
import { braze, type ContentCard } from '@/platform/braze'
import { DeviceType } from '@/platform/deviceType'
import { api } from '@/schema/api'
import { isEqual } from '@/util/values'
import { type BannerSurface, bannerEvents } from './bannerEvents'
import { ContentCardType } from './contentCards'

const HOME_PLACEMENTS: Partial<Record<api.HomeTab, string>> = {
  [api.HomeTab.FOR_YOU]: 'app_buy_home',
  [api.HomeTab.SELL]: 'app_sell_home',
}

const cardPlacementOf = (surface: BannerSurface) =>
  surface.placement === 'home' ? HOME_PLACEMENTS[surface.tab] : `app_${surface.placement}`

export function BrazeHeaderBanner({ surface }: { surface: BannerSurface }) {
  const placement = cardPlacementOf(surface)
  const isOn = useExperiment('app-home-banner') === BaseExperimentVariant.EXPERIMENT
  const card = useAppSelector((state) =>
    state.braze.contentCards.find(
      ({ type, extras }) => type === ContentCardType.Banner && extras?.placement === placement,
    ),
  )
  return isOn && placement && card ? <Banner card={card} surface={surface} /> : null
}

// Compared by value, or every drawing of the page around it would count as an impression.
const Banner = memo(function Banner({ card, surface }: { card: ContentCard; surface: BannerSurface }) {
  const dispatch = useAppDispatch()
  const { handle } = useDeepLinking('BrazeHeaderBanner')
  const isTablet = useAppSelector((state) => state.system.deviceType === DeviceType.TABLET)
  const { view, tap } = bannerEvents[surface.placement]

  useTrackOnSettledFocus(() => dispatch(view.trackThunk(surface)))
  useEffect(() => {
    if (card.image) braze.logContentCardImpression(card.id)
  })

  function open() {
    if (!card.url) return
    handle(card.url)
    dispatch(tap.trackThunk(surface))
  }

  if (!card.image || isTablet) return null
  return (
    <PlatformPressable
      accessibilityRole="link"
      accessibilityLabel={card.title}
      style={styles[surface.placement]}
      onPress={open}
    >
      <Image source={{ uri: card.image }} urlTemplate="none" style={styles.picture} />
    </PlatformPressable>
  )
}, isEqual)

const styles = StyleSheet.create({
  home: { marginBottom: spacings.micro },
  cart: { marginBottom: spacings.xSmall },
  login: {},
  picture: { width: '100%', height: 60 },
})
