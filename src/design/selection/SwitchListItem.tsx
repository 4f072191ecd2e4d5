/*
 * Lays out a list row with a text and a switch at its end. The text is also the switch's
 * accessibility label unless the caller passes another, since the other props are spread after it.
 */
import type { ComponentProps } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { Switch } from '../control/Switch'
import { ListItem } from '../list/ListItem'
import { Text } from '../text/Text'

type Props = Omit<ComponentProps<typeof Switch>, 'style'> & { text: string; style?: StyleProp<ViewStyle> }

export function SwitchListItem({ text, style, ...props }: Props) {
  return (
    <ListItem
      style={style}
      bodyContent={
        <Text typography="p2" color={props.disabled ? 'mediumGray' : 'darkGray'}>
          {text}
        </Text>
      }
      endContent={<Switch accessibilityLabel={text} {...props} />}
    />
  )
}
