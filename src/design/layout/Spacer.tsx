import { View, type ViewProps } from 'react-native'
import { type SpacingKey, spacings } from '../tokens/spacings'
import { useGrids } from './useGrids'

type Props = ViewProps & { spacing: SpacingKey | number; horizontal?: boolean }

export function Spacer({ spacing, horizontal = false, style, ...props }: Props) {
  const size = typeof spacing === 'number' ? spacing : spacings[spacing]
  return <View {...props} style={[horizontal ? { width: size, height: 0 } : { width: 0, height: size }, style]} />
}

export function CarouselGutterSpacer() {
  return <Spacer horizontal spacing={useGrids().gutter} />
}
