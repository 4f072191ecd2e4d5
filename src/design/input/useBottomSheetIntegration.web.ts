import type { TextInputProps } from 'react-native'

/** A browser reports no keyboard that a sheet could follow. */
export const useBottomSheetIntegration = (handlers: Pick<TextInputProps, 'onFocus' | 'onBlur'>) => handlers
