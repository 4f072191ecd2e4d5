import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import type { SharedValue } from 'react-native-reanimated'
import { ErrorScreenOverlay } from '@/design'
import { useItemPage } from './hooks/useItemPage'
import { ItemDetailList } from './ItemDetailList'
import { ItemDetailPreview } from './ItemDetailPreview'
import { ItemDetailSold } from './ItemDetailSold'

/** The page of the context's item, below the header. */
export function ItemDetailContent({ headerFade }: { headerFade: SharedValue<number> }) {
  const { t } = useTranslation()
  const page = useItemPage()
  const { itemId, status } = page

  useEffect(() => {
    headerFade.set(status === 'failed' || status === 'gone' ? 1 : 0)
  }, [headerFade, itemId, status])

  return (
    <View style={styles.content}>
      {status === 'loading' && <ItemDetailPreview itemId={itemId} />}
      {status === 'failed' && <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: page.retry }} />}
      {status === 'gone' && <ItemDetailSold />}
      {status === 'ready' && <ItemDetailList key={itemId} page={page} headerFade={headerFade} />}
    </View>
  )
}

const styles = StyleSheet.create({
  content: { flex: 1, overflow: 'hidden' },
})
