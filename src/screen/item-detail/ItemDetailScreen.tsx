import { StyleSheet, View } from 'react-native'
import { useSharedValue } from 'react-native-reanimated'
import { ItemDetailContextProvider } from '@/core/item/ItemDetailContext'
import { colors } from '@/design'
import { ItemDetailHeader } from './bars/ItemDetailHeader'
import { useIsFirstFrame } from './hooks/useIsFirstFrame'
import { useStartItemPage } from './hooks/useStartItemPage'
import { useSwipeBetweenListingsExperiment } from './hooks/useSwipeBetweenListingsExperiment'
import { ItemDetailContent } from './ItemDetailContent'
import { ItemDetailScreenSwipeable } from './swipe/ItemDetailScreenSwipeable'

export function ItemDetailScreen() {
  const { value, canUseExperimentalSwipeBetweenListings } = useSwipeBetweenListingsExperiment()
  return (
    <ItemDetailContextProvider value={value}>
      <Page isSwipeable={canUseExperimentalSwipeBetweenListings} />
    </ItemDetailContextProvider>
  )
}

function Page({ isSwipeable }: { isSwipeable: boolean }) {
  const headerFade = useSharedValue(0)
  const content = <ItemDetailContent headerFade={headerFade} />
  const isFirstFrame = useIsFirstFrame()
  useStartItemPage()
  return (
    <View style={styles.page}>
      {!isFirstFrame && <ItemDetailHeader fadeInterpolation={headerFade} />}
      {isSwipeable ? <ItemDetailScreenSwipeable>{content}</ItemDetailScreenSwipeable> : content}
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
})
