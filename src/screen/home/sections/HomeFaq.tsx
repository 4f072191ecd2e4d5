import { StyleSheet, View } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { Frame, PlatformPressable, spacings, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { HomeContentWrapper } from './HomeContentWrapper'
import { ServerText, toSectionTitle } from './serverContent'

export function HomeFaq({ content }: { content: api.HomeFaqContent }) {
  const { gutter, margin } = useGrids()
  return (
    <HomeContentWrapper title={toSectionTitle(content.title)}>
      <View style={{ gap: gutter, paddingVertical: gutter, paddingHorizontal: margin }}>
        {content.faqs.map((faq, position) => (
          <FaqItem key={position} faq={faq} />
        ))}
      </View>
    </HomeContentWrapper>
  )
}

function FaqItem({ faq }: { faq: api.HomeFaqContent.Faq }) {
  const { handle } = useDeepLinking('FaqItem')
  return (
    <Frame>
      <PlatformPressable style={styles.texts} onPress={() => handle(faq.link)}>
        <ServerText value={faq.header} typography="h7" color="mediumGray" />
        <ServerText value={faq.question} typography="h4" />
        <ServerText value={faq.answer} typography="p3" />
      </PlatformPressable>
    </Frame>
  )
}

const styles = StyleSheet.create({
  texts: { gap: spacings.micro, padding: spacings.xSmall },
})
