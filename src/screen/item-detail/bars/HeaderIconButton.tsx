import type { DerivedValue } from 'react-native-reanimated'
import { colors, FadeReplace, IconButton, type IconButtonProps } from '@/design'

/** 0 is the transparent header over the photos, 1 the solid one. */
export type FadeProps = { fadeInterpolation: DerivedValue<number> }

type Props = FadeProps & Omit<IconButtonProps, 'type'>

const ON_PHOTO = { name: 'withBackground', style: 'filledDark' } as const
const ON_WHITE = { name: 'iconOnly' } as const

export function HeaderIconButton({ fadeInterpolation, ...button }: Props) {
  return (
    <FadeReplace
      fadeInterpolation={fadeInterpolation}
      start={<IconButton type={ON_PHOTO} iconColor={colors.white} {...button} />}
      end={<IconButton type={ON_WHITE} iconColor={colors.darkGray} {...button} />}
    />
  )
}
