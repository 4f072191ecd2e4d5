import { StyleSheet, View } from 'react-native'
import { useSharedValue } from 'react-native-reanimated'
import { ItemDetailContextProvider } from '@/core/item/ItemDetailContext'
import { colors } from '@/design'
import { useStartItemPage } from './hooks/useStartItemPage'
import { useSwipeBetweenListingsExperiment } from './hooks/useSwipeBetweenListingsExperiment'
import { ItemDetailContent } from './ItemDetailContent'
import { ItemDetailTopBar } from './ItemDetailTopBar'

export function ItemDetailScreen() {
  const { value } = useSwipeBetweenListingsExperiment()
  return (
    <ItemDetailContextProvider value={value}>
      <Page />
    </ItemDetailContextProvider>
  )
}

function Page() {
  const headerFade = useSharedValue(0)
  useStartItemPage()
  return (
    <View style={styles.page}>
      <ItemDetailTopBar fadeInterpolation={headerFade} />
      <ItemDetailContent headerFade={headerFade} />
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
})
