/*
 * Lets a text field show suggestions in a layer that is drawn by an ancestor. The field measures
 * its own height and hands it up through the context with the suggestions and a dismiss callback;
 * the provider places the layer just below that height. Hiding the overlay or unmounting the field
 * takes the content away again.
 */
import { createContext, type ReactNode, useContext, useEffect, useState } from 'react'
import { Pressable, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { colors, keepsFieldFocused, keyboardGoesOnDrag, spacings, TextField, type TextFieldProps } from '@/design'
import { noop } from '@/util/values'

type AutocompleteContent = { suggestions: ReactNode; inputHeight: number; onDismiss: () => void }

/**
 * Carries only the state setter, whose identity is stable. New content therefore doesn't redraw
 * the field that sent it, which would otherwise send it again.
 */
const AutocompleteContext = createContext<(content?: AutocompleteContent) => void>(noop)

type ProviderProps = { autocompleteContainerStyle?: StyleProp<ViewStyle>; children: ReactNode }

/** Draws an input's suggestions over its children, below the input, which is expected at the container's top. */
export function AutocompleteContextProvider({ autocompleteContainerStyle, children }: ProviderProps) {
  const { bottom } = useSafeAreaInsets()
  const [content, setContent] = useState<AutocompleteContent>()

  // The layer reaches the container's bottom, and the pressable fills what the suggestions leave
  // free, so that a tap there dismisses them. It is hidden from accessibility and tab order.
  return (
    <AutocompleteContext value={setContent}>
      <View style={autocompleteContainerStyle}>
        {children}
        {content && (
          <View style={[styles.overlay, { top: content.inputHeight + spacings.tiny }]} {...keepsFieldFocused}>
            <ScrollView
              keyboardShouldPersistTaps="handled"
              keyboardDismissMode={keyboardGoesOnDrag}
              contentContainerStyle={[styles.grow, { paddingBottom: bottom }]}
            >
              {content.suggestions}
              <Pressable accessible={false} tabIndex={-1} style={styles.grow} onPress={content.onDismiss} />
            </ScrollView>
          </View>
        )}
      </View>
    </AutocompleteContext>
  )
}

type InputProps = TextFieldProps & Omit<AutocompleteContent, 'inputHeight'> & { showOverlay: boolean }

/** A plain text field outside a provider. */
export function AutocompleteTextInput({ suggestions, showOverlay, onDismiss, ...field }: InputProps) {
  const setContent = useContext(AutocompleteContext)
  const [inputHeight, setInputHeight] = useState(0)

  // Height 0 means not yet measured, and showing the layer then would cover the field. Callers may
  // pass new suggestions on each render: the cleanup's undefined and the new content are set in
  // one batch, so the layer doesn't flicker.
  useEffect(() => {
    if (!showOverlay || inputHeight === 0) return
    setContent({ suggestions, inputHeight, onDismiss })
    return () => setContent(undefined)
  }, [setContent, showOverlay, suggestions, inputHeight, onDismiss])

  return (
    <View onLayout={({ nativeEvent }) => setInputHeight(nativeEvent.layout.height)}>
      <TextField {...field} />
    </View>
  )
}

const styles = StyleSheet.create({
  overlay: { position: 'absolute', start: 0, end: 0, bottom: 0, zIndex: 2, backgroundColor: colors.white },
  grow: { flexGrow: 1 },
})
