/*
 * Draws the lines between pieces of content, thin or thick. `ListDivider` is a `Divider` indented
 * by the grid margin, so it needs no width of its own.
 */
import { StyleSheet, View, type ViewProps } from 'react-native'
import { useGrids } from '../layout/useGrids'
import { colors } from '../tokens/colors'

export const DIVIDER_REGULAR_HEIGHT = 1
export const DIVIDER_THICK_HEIGHT = 8
export const DIVIDER_BACKGROUND_COLOR = colors.ultraLightGray

type Props = ViewProps & { width?: 'regular' | 'thick' }

export function Divider({ width = 'regular', style, ...props }: Props) {
  // The caller's style comes last, so it can replace the height or colour.
  return <View {...props} style={[styles[width], style]} />
}

/** The line between the rows of a list, from the grid margin to the screen's edge. */
export function ListDivider({ width, style, testID }: Pick<Props, 'width' | 'style' | 'testID'>) {
  // Matches the horizontal padding of `ListItem`, so the line starts where the row's content
  // starts.
  return <Divider width={width} testID={testID} style={[{ marginStart: useGrids().margin }, style]} />
}

const styles = StyleSheet.create({
  regular: { height: DIVIDER_REGULAR_HEIGHT, backgroundColor: DIVIDER_BACKGROUND_COLOR },
  thick: { height: DIVIDER_THICK_HEIGHT, backgroundColor: DIVIDER_BACKGROUND_COLOR },
})
