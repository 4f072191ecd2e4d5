import type { LucideIconData } from 'lucide-react-native'
import { colors } from '../tokens/colors'

/** One element of a glyph on a grid of 24. What it doesn't paint itself is stroked in the icon's color. */
type Shape = { tag: string; attributes: Record<string, unknown> }

type Paint = { fill?: string; stroke?: string }

const ICON_COLOR = 'currentColor'

const paint = ({ node }: LucideIconData, paintAt: (index: number) => Paint): Shape[] =>
  node.map(([tag, attributes], index) => ({ tag, attributes: { ...attributes, ...paintAt(index) } }))

export const outlined = (icon: LucideIconData) => paint(icon, () => ({}))

export const solid = (icon: LucideIconData, fill = ICON_COLOR) => paint(icon, () => ({ fill, stroke: fill }))

type BadgeOptions = { shapeIndex?: number; fill?: string; mark?: string; markFill?: string }

/** A filled shape with its mark drawn on top. */
export function badge(icon: LucideIconData, options: BadgeOptions = {}) {
  const { shapeIndex = 0, fill = ICON_COLOR, mark = colors.white, markFill } = options
  const markPaint = markFill ? { fill: markFill, stroke: 'none' } : { stroke: mark }
  const shapes = paint(icon, (index) => (index === shapeIndex ? { fill, stroke: fill } : markPaint))
  return [...shapes.splice(shapeIndex, 1), ...shapes]
}
