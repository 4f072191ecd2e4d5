import type { ReactNode } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { GestureDetector } from 'react-native-gesture-handler'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { ItemDetailPreview } from '../ItemDetailPreview'
import { usePhotoGallery } from '../photos/usePhotoGallery'
import { useItemDetailSwipe } from './useItemDetailSwipe'

/** `children` is the page of the context's item. The neighbour that a drag uncovers is only a preview. */
export function ItemDetailScreenSwipeable({ children }: { children: ReactNode }) {
  const { gesture, position, pages } = useItemDetailSwipe()
  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View collapsable={false} style={styles.window}>
        {pages.map(({ itemId, index, isCurrentItem }) => (
          <ItemDetailContentSwipeable key={itemId} index={index} position={position} isCurrentItem={isCurrentItem}>
            {isCurrentItem ? children : <Neighbour itemId={itemId} />}
          </ItemDetailContentSwipeable>
        ))}
      </View>
    </GestureDetector>
  )
}

function Neighbour({ itemId }: { itemId: string }) {
  return <ItemDetailPreview gallery={usePhotoGallery(itemId)} />
}

type BodyProps = { index: number; position: SharedValue<number>; isCurrentItem: boolean; children: ReactNode }

function ItemDetailContentSwipeable({ index, position, isCurrentItem, children }: BodyProps) {
  const { width } = useWindowDimensions()
  const animatedStyle = useAnimatedStyle(() => ({ transform: [{ translateX: (index - position.get()) * width }] }))
  return (
    <Animated.View aria-hidden={!isCurrentItem} style={[styles.body, !isCurrentItem && styles.adjacent, animatedStyle]}>
      {children}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  window: { flex: 1, overflow: 'hidden' },
  body: { position: 'absolute', inset: 0, overflow: 'hidden' },
  adjacent: { pointerEvents: 'none' },
})
