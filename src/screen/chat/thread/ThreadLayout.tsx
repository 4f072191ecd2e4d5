import { type ReactNode, type RefObject, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import {
  Divider,
  LoadingStateOverlay,
  PlatformKeyboardAvoidingView,
  type TextInputHandle,
  useIsFloatingKeyboard,
} from '@/design'
import { StickerDrawer } from '../stickers/StickerDrawer'
import { type StickerDrawerControl, useStickerDrawer } from '../stickers/useStickerDrawer'
import { IsStickerDrawerOpenContext } from './ThreadStates'

export type ComposerSlot = { textInputRef: RefObject<TextInputHandle | null>; drawer: StickerDrawerControl }

type Props = {
  top: ReactNode
  messages: ReactNode
  aboveComposer?: ReactNode
  isPosting: boolean
  /** A modal's keyboard must not move the thread under it. */
  isUnderModal?: boolean
  renderComposer: (slot: ComposerSlot) => ReactNode
}

/** The frame of both kinds of thread: it shares the height among messages, composer, and keyboard or stickers. */
export function ThreadLayout({ top, messages, aboveComposer, isPosting, isUnderModal = false, renderComposer }: Props) {
  const insets = useSafeAreaInsets()
  const textInputRef = useRef<TextInputHandle>(null)
  const drawer = useStickerDrawer(textInputRef)
  const isFloatingKeyboard = useIsFloatingKeyboard()
  const headerHeight = insets.top + HEADER_HEIGHT
  const isStatic = drawer.isKeyboardAvoidingViewStatic && !isFloatingKeyboard

  return (
    <>
      <View
        style={
          isStatic ? { height: drawer.staticBottom - headerHeight } : [styles.fill, { marginBottom: insets.bottom }]
        }
      >
        <PlatformKeyboardAvoidingView
          enabled={!isUnderModal && !drawer.isKeyboardAvoidingViewStatic && !isFloatingKeyboard}
          keyboardVerticalOffset={headerHeight}
          style={styles.fill}
        >
          <View style={styles.top}>{top}</View>
          <MessagesWrapper keepsHeight={isUnderModal} onTouch={drawer.onBackgroundTouch}>
            <IsStickerDrawerOpenContext value={drawer.isStickerDrawerVisible}>{messages}</IsStickerDrawerOpenContext>
            {isPosting && <LoadingStateOverlay />}
          </MessagesWrapper>
          {aboveComposer}
          <Divider />
          {renderComposer({ textInputRef, drawer })}
        </PlatformKeyboardAvoidingView>
      </View>
      {drawer.isStickerDrawerVisible && <StickerDrawer onClose={drawer.onBackgroundTouch} />}
    </>
  )
}

type WrapperProps = { keepsHeight: boolean; children: ReactNode; onTouch: () => void }

function MessagesWrapper({ keepsHeight, children, onTouch }: WrapperProps) {
  const [height, setHeight] = useState<number>()

  // Hears of each touch as it begins, and leaves it to the list.
  function noticeTouch() {
    onTouch()
    return false
  }

  return (
    <View
      style={keepsHeight && height !== undefined ? { height } : styles.fill}
      onLayout={({ nativeEvent }) => keepsHeight || setHeight(nativeEvent.layout.height)}
      onStartShouldSetResponderCapture={noticeTouch}
    >
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Gives way to the composer where keyboard or stickers leave no room for both.
  top: { flexShrink: 1, overflow: 'hidden' },
})
