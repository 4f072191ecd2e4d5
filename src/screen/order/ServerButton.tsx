/*
 * Draws a button from the backend's description, falling back to filledGray and the caller's
 * default size where the description gives none.
 */
import { fromAPIButton, TextButton, type TextButtonProps } from '@/design'
import type { api } from '@/schema/api'

type Props = Pick<TextButtonProps, 'style' | 'onPress'> & {
  button: api.DesignSystem.Button
  defaultSize?: TextButtonProps['size']
}

export function ServerButton({ button, defaultSize = 'regular', ...props }: Props) {
  const { kind = 'filledGray', size = defaultSize } = fromAPIButton(button)
  return <TextButton kind={kind} size={size} title={button.title} {...props} />
}
