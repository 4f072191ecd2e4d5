/*
 * Shows a carousel of tip cards, each with a title, a description, a call to action and an icon on
 * a background colour from the server. The whole card is the press target and follows the tip's
 * deep link.
 */
import { StyleSheet, View } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { Carousel } from '@/core/ui/Carousel'
import { Image, Link, PlatformPressable, spacings, Text, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { HomeContentWrapper } from './HomeContentWrapper'
import { backgroundOf } from './serverContent'

export function HomeSellingTipList({ content }: { content: api.HomeTipsContent }) {
  return (
    <HomeContentWrapper title={content.title}>
      <Carousel
        data={content.homeTips}
        contentContainerStyle={styles.row}
        renderItem={({ item }) => <SellingTip tip={item} />}
      />
    </HomeContentWrapper>
  )
}

/**
 * The Link inside has no press handler of its own. It gives the words the look of a link, while
 * its role of text keeps it from being announced as a second control within the card.
 */
function SellingTip({ tip }: { tip: api.HomeTips }) {
  const { handle } = useDeepLinking('SellingTip')
  const width = useGrids().width(8)
  return (
    <PlatformPressable
      style={[styles.card, backgroundOf(tip.backgroundColor), { width }]}
      onPress={() => handle(tip.link)}
    >
      <Text typography="h7">{tip.title}</Text>
      <Text typography="p2" style={styles.description}>
        {tip.description}
      </Text>
      <View style={styles.bottom}>
        <Link typography="p2" accessibilityRole="text" style={styles.link}>
          {tip.ctaMessage}
        </Link>
        <Image source={{ uri: tip.iconUrl }} urlTemplate="none" contentFit="contain" style={styles.icon} />
      </View>
    </PlatformPressable>
  )
}

/**
 * The description's flexGrow takes up spare height, which keeps the call to action and the icon at
 * the bottom of a card that is taller than its content.
 */
const styles = StyleSheet.create({
  row: { paddingVertical: spacings.tiny },
  card: { padding: spacings.xSmall, borderRadius: 8, overflow: 'hidden' },
  description: { flexGrow: 1, marginTop: spacings.micro, marginBottom: spacings.standard },
  bottom: { flexDirection: 'row', alignItems: 'flex-end', gap: spacings.tiny },
  link: { flex: 1 },
  icon: { width: 41, height: 44 },
})
