/*
 * Shows a web page with a progress bar and a toolbar for back, forward and reload. The address
 * from the web context passes through `useLoadFilter`, which also supplies the check on loads
 * about to start. Events from the web view flow into state, progress for the bar and history for
 * the toolbar, while the toolbar and `usePageMessages` act on the page through one shared ref.
 */
import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, View } from 'react-native'
import { WebView } from 'react-native-webview'
import { makeUserAgentSelector } from '@/core/api/userAgent'
import { useMemoizedAppSelector } from '@/core/store/hooks'
import { makeSelectOriginAllowList } from '@/core/web/webSelectors'
import { colors, ErrorScreenOverlay, LoadingStateOverlay } from '@/design'
import { LoadingProgressBar } from './LoadingProgressBar'
import { useLoadFilter } from './useLoadFilter'
import { usePageMessages } from './usePageMessages'
import { WebToolbar } from './WebToolbar'
import { useWebContext } from './webContext'

export function WebScreen() {
  const { t } = useTranslation()
  const webView = useRef<WebView<object>>(null)
  const userAgent = useMemoizedAppSelector(makeUserAgentSelector)
  const originAllowList = useMemoizedAppSelector(makeSelectOriginAllowList)
  const { address, onShouldStartLoadWithRequest } = useLoadFilter(useWebContext().args.url)
  // The ref is read when a script is sent, so the script reaches the view of the current attempt
  // and is dropped when none is mounted.
  const onPageLoaded = usePageMessages((script) => webView.current?.injectJavaScript(script))
  // Is later given the web view's whole navigation state, of which the toolbar uses these two
  // fields.
  const [history, setHistory] = useState({ canGoBack: false, canGoForward: false })
  const [progress, setProgress] = useState(0)

  // A view whose first page never arrived has nothing to reload, so a retry starts a new one.
  const [attempt, setAttempt] = useState(0)
  // A new `attempt` changes the web view's `key`: React discards the failed view and mounts
  // another.
  const retry = { title: t('common:retry'), onPress: () => setAttempt(attempt + 1) }

  // The bar shows while progress is below 1, thus from the first render and again when a later
  // load reports less.
  return (
    <View style={styles.screen}>
      <View style={styles.screen}>
        <WebView<object>
          key={attempt}
          ref={webView}
          source={{ uri: address }}
          originWhitelist={originAllowList}
          applicationNameForUserAgent={userAgent}
          startInLoadingState
          style={styles.page}
          renderLoading={() => <LoadingStateOverlay />}
          renderError={() => <ErrorScreenOverlay ctaButtonProps={retry} />}
          onShouldStartLoadWithRequest={onShouldStartLoadWithRequest}
          onLoadProgress={({ nativeEvent }) => setProgress(nativeEvent.progress)}
          onLoad={({ nativeEvent }) => onPageLoaded(nativeEvent.url)}
          onNavigationStateChange={setHistory}
        />
        {progress < 1 && (
          <View style={styles.progress}>
            <LoadingProgressBar progress={progress} />
          </View>
        )}
      </View>
      <WebToolbar
        canGoBack={history.canGoBack}
        canGoForward={history.canGoForward}
        onBack={() => webView.current?.goBack()}
        onForward={() => webView.current?.goForward()}
        onReload={() => webView.current?.reload()}
      />
    </View>
  )
}

/**
 * The progress layer covers the whole page, so it has to let touches through with `pointerEvents`.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.white },
  // A fully opaque web view crashes some Android phones during a transition.
  page: { opacity: Platform.OS === 'android' ? 0.99 : 1 },
  progress: { position: 'absolute', inset: 0, pointerEvents: 'none' },
})
