import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { saysGone } from '@/core/api/apiError'
import { getNews } from '@/core/api/endpoints/news'
import { logOnError } from '@/core/api/logOnError'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { useLoadable } from '@/core/ui/list/useLoadable'
import { useAlert } from '@/core/ui/useAlert'
import { useWeb } from '@/core/web/useWeb'
import { AttributedString, Divider, READABLE_WIDTH, spacings, useHorizontalMargin } from '@/design'
import { api } from '@/schema/api'
import { selectArticle } from './newsSlice'

export function NewsScreen() {
  const { newsId } = useAppRouteParams('News')
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { showAlert } = useAlert()
  const article = useLoadable({
    select: (state) => selectArticle(state, newsId),
    load: () => getNews({ newsId }),
    freshFor: Number.POSITIVE_INFINITY,
    onFirstError(failure) {
      const { apiError, friendlyErrorMessage } = failure
      if (!saysGone(apiError?.error?.code)) return logOnError(failure)
      if (!navigation.isFocused()) return
      showAlert({
        title: t('common:error'),
        message: friendlyErrorMessage,
        dismissButton: { text: t('common:ok'), onPress: () => navigation.goBack() },
        options: { cancelable: false },
      })
    },
  })

  return <LoadableView loadable={article}>{(news) => <Article news={news} />}</LoadableView>
}

function Article({ news }: { news: api.News }) {
  const { openURL } = useWeb()
  const margin = useHorizontalMargin()

  function openLink(index: number) {
    const action = news.bodyLinkActions[index]
    if (action?.kind === api.News.LinkAction.Kind.Kind_WEB) openURL(action.url)
  }

  return (
    <ScrollView contentContainerStyle={styles.article}>
      <View style={styles.headline}>
        {news.title && <AttributedString value={news.title} accessibilityRole="header" style={margin} />}
        {news.createdTimestamp && <AttributedString value={news.createdTimestamp} style={margin} />}
      </View>
      <Divider />
      {news.body && <AttributedString value={news.body} style={margin} onLinkPress={openLink} />}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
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
