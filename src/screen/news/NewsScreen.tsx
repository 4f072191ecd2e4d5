import { ScrollView, StyleSheet, View } from 'react-native'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useWeb } from '@/core/web/useWeb'
import { AttributedString, Divider, LoadingStateOverlay, spacings, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { useNews } from './useNews'

export function NewsScreen() {
  const { newsId } = useAppRouteParams('News')
  const { news, isLoading } = useNews(newsId)
  const { openURL } = useWeb()
  const margin = useHorizontalMargin()

  function openLink(index: number) {
    const action = news?.bodyLinkActions[index]
    if (action?.kind === api.News.LinkAction.Kind.Kind_WEB) openURL(action.url)
  }

  return (
    <View style={styles.screen}>
      <ScrollView contentContainerStyle={styles.article}>
        <View style={styles.headline}>
          {news?.title && <AttributedString value={news.title} accessibilityRole="header" style={margin} />}
          {news?.createdTimestamp && <AttributedString value={news.createdTimestamp} style={margin} />}
        </View>
        <Divider />
        {news?.body && <AttributedString value={news.body} style={margin} onLinkPress={openLink} />}
      </ScrollView>
      {isLoading && <LoadingStateOverlay />}
    </View>
  )
}

const READABLE_WIDTH = 720

const styles = StyleSheet.create({
  screen: { flex: 1 },
  article: {
    width: '100%',
    maxWidth: READABLE_WIDTH,
    alignSelf: 'center',
    gap: spacings.xSmall,
    paddingTop: spacings.tiny,
    paddingBottom: spacings.large,
  },
  headline: { gap: spacings.micro },
})
