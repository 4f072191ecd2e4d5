import { BottomTabBar, type BottomTabBarProps } from '@react-navigation/bottom-tabs'
import { memo, useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'

type Props = BottomTabBarProps & { isHidden: boolean }

export function TabBar(props: Props) {
  return (
    <View style={props.isHidden && styles.hidden}>
      <FrozenWhileHidden {...props} />
      {!props.isHidden && <FirstMomentShield />}
    </View>
  )
}

const DOUBLE_PRESS_MS = 350

/** The bar appears where the footer of a full-height screen was, whose button may be getting a second press. */
function FirstMomentShield() {
  const [isUp, setIsUp] = useState(true)
  useEffect(() => {
    const timer = setTimeout(setIsUp, DOUBLE_PRESS_MS, false)
    return () => clearTimeout(timer)
  }, [])
  return isUp && <View style={StyleSheet.absoluteFill} />
}

// Drawing five unseen tabs anew would be a good part of the work of opening a screen.
const FrozenWhileHidden = memo<Props>(BottomTabBar, (_, next) => next.isHidden)

const styles = StyleSheet.create({
  hidden: { display: 'none' },
})
