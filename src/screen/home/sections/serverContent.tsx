import { AttributedString, type AttributedStringProps, colors, fromAPIColor } from '@/design'
import type { api } from '@/schema/api'

export const backgroundOf = (color: api.DesignSystem.Color) => ({
  backgroundColor: colors[fromAPIColor(color) ?? 'transparent'],
})

type Props = Omit<AttributedStringProps, 'value'> & { value: api.AttributedString | null }

/** A text that the server may leave out. */
export function ServerText({ value, ...props }: Props) {
  return value && <AttributedString value={value} {...props} />
}

/** Takes the style of the section title that it stands in. */
export const toSectionTitle = (value: api.AttributedString | null) => <ServerText value={value} color="none" />
