import { BottomTabBar, type BottomTabBarProps } from '@react-navigation/bottom-tabs'
import { memo } from 'react'
import { StyleSheet, View } from 'react-native'

type Props = BottomTabBarProps & { isHidden: boolean }

export function TabBar(props: Props) {
  return (
    <View style={props.isHidden && styles.hidden}>
      <FrozenWhileHidden {...props} />
    </View>
  )
}

// Drawing five unseen tabs anew would be a good part of the work of opening a screen.
const FrozenWhileHidden = memo<Props>(BottomTabBar, (_, next) => next.isHidden)

const styles = StyleSheet.create({
  hidden: { display: 'none' },
})
