import type { ReactNode } from 'react'
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HEADER_HEIGHT } from '@/core/navigation/createStackNavigator'
import { Divider, keyboardGoesOnDrag, LoadingStateOverlay, PlatformKeyboardAvoidingView, spacings } from '@/design'

type Props = {
  isBusy?: boolean
  /** Stays in view below the content and above the keyboard. */
  footer?: ReactNode
  contentStyle?: StyleProp<ViewStyle>
  testID?: string
  children: ReactNode
}

export const FORM_MAX_WIDTH = 480

/** A `contentStyle` for blocks and rows that bring their own margins. */
export const fullWidthForm: ViewStyle = { gap: 0, paddingTop: 0, paddingHorizontal: 0 }

/** A scrolling column of fields below a stack's header. Its children stand 24 apart. */
export function FormScreen({ isBusy, footer, contentStyle, testID, children }: Props) {
  const { top, bottom } = useSafeAreaInsets()

  return (
    <>
      {/* Outermost, because it measures from its parent: what a screen draws above the form then counts too. */}
      <PlatformKeyboardAvoidingView
        keyboardVerticalOffset={top + HEADER_HEIGHT}
        style={[styles.fill, { marginBottom: bottom }]}
      >
        <ScrollView
          bounces={false}
          keyboardDismissMode={keyboardGoesOnDrag}
          keyboardShouldPersistTaps="handled"
          testID={testID}
          contentContainerStyle={[styles.column, styles.content, contentStyle]}
        >
          {children}
        </ScrollView>
        {footer ? (
          <>
            <Divider />
            <View style={[styles.column, styles.footer]}>{footer}</View>
          </>
        ) : null}
      </PlatformKeyboardAvoidingView>
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  column: { width: '100%', maxWidth: FORM_MAX_WIDTH, alignSelf: 'center', paddingHorizontal: spacings.xSmall },
  content: { flexGrow: 1, gap: spacings.standard, paddingTop: spacings.tiny, paddingBottom: spacings.standard },
  footer: { gap: spacings.tiny, paddingVertical: spacings.tiny },
})
