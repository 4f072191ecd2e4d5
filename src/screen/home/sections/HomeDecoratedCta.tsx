import { StyleSheet } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { Frame, PlatformPressable, spacings, useHorizontalMargin } from '@/design'
import type { api } from '@/schema/api'
import { ServerText } from './serverContent'

export function HomeDecoratedCta({ content }: { content: api.HomeDecoratedCtaContent }) {
  const { handle } = useDeepLinking('HomeDecoratedCta')
  return (
    <Frame withShadow style={[styles.card, useHorizontalMargin()]}>
      <PlatformPressable style={styles.texts} onPress={() => handle(content.link)}>
        <ServerText value={content.header} typography="h4" />
        <ServerText value={content.description} typography="p3" />
      </PlatformPressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  card: { marginTop: spacings.standard, marginBottom: spacings.tiny },
  texts: { gap: spacings.micro, padding: spacings.xSmall },
})
