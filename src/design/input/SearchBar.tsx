import { memo, type ReactNode, type Ref, useCallback, useImperativeHandle, useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { IconButton } from '../button/IconButton'
import { Frame } from '../layout/Frame'
import { animateNextLayout } from '../motion'
import { testIDs } from '../testIDs'
import { maxFontSizeMultipliers, usePixelRatioFontScale } from '../text/fontScale'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { FieldFrame } from './FieldFrame'
import { goesWithFocus } from './keepsFieldFocused'
import { TextInput, type TextInputHandle, type TextInputProps } from './TextInput'

export const SEARCH_BAR_OFFSET = 44

const MAX_FONT_SCALE_OF_LONG_PLACEHOLDERS = 1.3

export type SearchBarHandle = { focus: () => void; blur: () => void; resignActive: () => void; cancel: () => void }

type FieldProps = Pick<
  TextInputProps,
  | 'placeholder'
  | 'autoFocus'
  | 'enablesReturnKeyAutomatically'
  | 'onChangeText'
  | 'onFocus'
  | 'onBlur'
  | 'onSubmitEditing'
>

export type SearchBarProps = Omit<ViewProps, keyof FieldProps> &
  FieldProps & { ref?: Ref<SearchBarHandle>; value: string; start?: ReactNode }

const ids = testIDs.components.searchBar

export function SearchBar({
  ref,
  start,
  value,
  placeholder,
  autoFocus,
  enablesReturnKeyAutomatically = true,
  style,
  onChangeText,
  onFocus,
  onBlur,
  onSubmitEditing,
  ...props
}: SearchBarProps) {
  const { t } = useTranslation()
  const input = useRef<TextInputHandle>(null)
  const [isFocused, setIsFocused] = useState(false)
  const hasLargeText = usePixelRatioFontScale() > MAX_FONT_SCALE_OF_LONG_PLACEHOLDERS
  const label = placeholder ?? t('search:search-for-anything')

  const markFocused = (focused: boolean) => {
    if (focused !== isFocused) animateNextLayout()
    setIsFocused(focused)
  }
  const clear = useCallback(() => {
    animateNextLayout()
    input.current?.focus()
    onChangeText?.('')
  }, [onChangeText])

  useImperativeHandle(ref, () => ({
    focus() {
      markFocused(true)
      input.current?.focus()
    },
    blur() {
      markFocused(false)
      input.current?.blur()
    },
    resignActive: () => input.current?.blur(),
    cancel() {
      input.current?.blur()
      onChangeText?.('')
    },
  }))

  return (
    <View testID={ids.ID} {...props} style={[styles.row, style]}>
      {start ? <View style={styles.start}>{start}</View> : null}
      <FieldFrame input={input} style={styles.fill}>
        <Frame style={styles.frame}>
          {!isFocused && !start && (
            <IconButton
              type={{ name: 'iconOnly' }}
              iconKind="search_24"
              accessibilityLabel={t('accessibility:search')}
              testID={ids.searchButton.ID}
              style={styles.spaced}
              onPress={() => input.current?.focus()}
            />
          )}
          <TextInput
            ref={input}
            testID={ids.textInput.ID}
            typography="p2"
            maxFontSizeMultiplier={maxFontSizeMultipliers.standard}
            returnKeyType="search"
            autoCapitalize="none"
            autoCorrect={false}
            autoFocus={autoFocus}
            enablesReturnKeyAutomatically={enablesReturnKeyAutomatically}
            accessibilityLabel={label}
            placeholder={hasLargeText ? t('accessibility:search') : label}
            value={value}
            style={[styles.field, !isFocused && styles.spaced]}
            onChangeText={onChangeText}
            onSubmitEditing={onSubmitEditing}
            onFocus={(event) => {
              markFocused(true)
              onFocus?.(event)
            }}
            onBlur={(event) => {
              markFocused(false)
              onBlur?.(event)
            }}
          />
          {isFocused && value !== '' && <ClearButton onPress={clear} />}
        </Frame>
      </FieldFrame>
    </View>
  )
}

const ClearButton = memo(function ClearButton({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <IconButton
      type={{ name: 'iconOnly' }}
      iconKind="close_outline_16"
      iconColor={colors.mediumGray}
      accessibilityLabel={t('accessibility:clear-text')}
      testID={ids.clearButton.ID}
      {...goesWithFocus}
      onPress={onPress}
    />
  )
})

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingVertical: spacings.tiny },
  start: { paddingEnd: spacings.xxSmall },
  fill: { flex: 1 },
  frame: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: spacings.xSmall,
    paddingEnd: spacings.tiny,
    borderRadius: SEARCH_BAR_OFFSET / 2,
    overflow: 'visible',
    backgroundColor: colors.paperWhite,
  },
  field: { flex: 1, height: 42 },
  spaced: { marginEnd: spacings.tiny },
})
