/*
 * Draws a home section of server-supplied pills laid out in rows, with a text button beside the
 * section title. The section hands bare arrays of pills to the row layout, which calls back for
 * each pill to be drawn. The header button and the pills both end in a deep link handler, but they
 * use separate ones, each created with its own name. A tap on the header button is also tracked.
 */
import { StyleSheet } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { PillRows } from '@/core/ui/PillRows'
import { Image, PlatformPressable, spacings, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { useHomeComponentTracking } from '../hooks/useHomeComponentTracking'
import { HomeContentWrapper } from './HomeContentWrapper'
import { backgroundOf, ServerText } from './serverContent'

export function HomePills({ content }: { content: api.HomePillsContent }) {
  const { handle } = useDeepLinking('HomePills')
  const { trackHomeComponentMoreTap } = useHomeComponentTracking()

  function openMore() {
    handle(content.ctaButtonLink)
    trackHomeComponentMoreTap()
  }

  return (
    <HomeContentWrapper
      title={content.title}
      option={<TextButton kind="text" size="small" omitPadding title={content.ctaButtonText} onPress={openMore} />}
    >
      <PillRows
        rows={content.pillRows.map(({ pills }) => pills)}
        renderPill={(pill, position) => <HomePill key={position} pill={pill} />}
      />
    </HomeContentWrapper>
  )
}

/**
 * The pill gets its fill from the server's colour through backgroundOf, placed after the static
 * style so that it wins over any colour set there.
 */
function HomePill({ pill }: { pill: api.HomePillsContent.Pill }) {
  const { handle } = useDeepLinking('HomePill')
  return (
    <PlatformPressable
      useForeground
      accessibilityRole="imagebutton"
      style={[styles.pill, backgroundOf(pill.backgroundColor)]}
      onPress={() => handle(pill.link)}
    >
      <Image source={{ uri: pill.iconUrl }} urlTemplate="thumbnail" style={styles.picture} />
      <ServerText value={pill.title} typography="p2" style={styles.title} />
    </PlatformPressable>
  )
}

/**
 * The pill and its picture share a radius of half the picture's height, so the round picture sits
 * flush in the rounded left end. Change the size and both radii together.
 */
const styles = StyleSheet.create({
  pill: { flexDirection: 'row', alignItems: 'center', borderRadius: spacings.large / 2, overflow: 'hidden' },
  picture: { width: spacings.large, height: spacings.large, borderRadius: spacings.large / 2 },
  title: { marginStart: spacings.tiny, marginEnd: spacings.xSmall },
})
