import { type ComponentType, createElement, memo, type ReactElement } from 'react'
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import Svg, { Circle, Ellipse, Line, Path, Polygon, Polyline, Rect } from 'react-native-svg'
import { colors } from '../tokens/colors'
import { glyphs, type IconKind } from './glyphs'

type Props = {
  kind: IconKind
  color?: string
  /** In place of the size that `kind` names. */
  size?: number
  style?: StyleProp<ViewStyle>
  testID?: string
}

export const Icon = memo(function Icon({ kind, color = colors.darkGray, size, style, testID }: Props) {
  const ownSize = kind.endsWith('_16') ? 16 : 24
  return (
    <Svg
      aria-hidden
      testID={testID}
      width={size ?? ownSize}
      height={size ?? ownSize}
      viewBox="0 0 24 24"
      color={color}
      fill="none"
      stroke="currentColor"
      strokeWidth={strokeWidths[ownSize]}
      strokeLinecap="round"
      strokeLinejoin="round"
      style={style ? StyleSheet.flatten([styles.icon, style]) : styles.icon}
    >
      {drawings[kind]}
    </Svg>
  )
})

// In units of the view box: 1.5 points at 16, 1.75 at 24.
const strokeWidths = { 16: 2.25, 24: 1.75 }

const elements: Record<string, ComponentType> = {
  circle: Circle,
  ellipse: Ellipse,
  line: Line,
  path: Path,
  polygon: Polygon,
  polyline: Polyline,
  rect: Rect,
}

const drawings: Record<string, ReactElement[]> = Object.fromEntries(
  Object.entries(glyphs).flatMap(([name, shapes]) => {
    const drawing = shapes.map(({ tag, attributes }, key) =>
      createElement(elements[tag] ?? Path, { ...attributes, key }),
    )
    return [name, `${name}_16`, `${name}_24`].map((kind) => [kind, drawing])
  }),
)

/** Every glyph as a component without props. */
export const iconKinds = Object.fromEntries(
  (Object.keys(drawings) as IconKind[]).map((kind) => [kind, () => <Icon kind={kind} />]),
) as Record<IconKind, () => ReactElement>

const styles = StyleSheet.create({
  // The browser paints an unpositioned drawing under its absolute siblings, and shrinks it in a tight row.
  icon: { position: 'relative', flexShrink: 0, pointerEvents: 'none' },
})
