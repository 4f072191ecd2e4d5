import { useCardAnimation } from '@react-navigation/stack'
import { type ReactNode, useEffect, useLayoutEffect, useState } from 'react'
import { Animated, Platform } from 'react-native'
import { beginInteraction } from '@/util/interactions'
import { Concealed } from './Concealed'
import { useHoldPressesWhenClosing } from './pressGuard'
import { ScreenBoundary } from './ScreenBoundary'
import { useAppNavigation } from './useAppNavigation'

type Props = { hasHeader: boolean; children: ReactNode }

export function StackScreenFrame({ hasHeader, children }: Props) {
  useTransitionAsInteraction()
  useHoldPressesWhenClosing()
  return (
    <Concealed isConcealed={useIsCovered()}>
      <ScreenBoundary needsBackButton={!hasHeader}>{children}</ScreenBoundary>
    </Concealed>
  )
}

function useTransitionAsInteraction() {
  const navigation = useAppNavigation()
  useLayoutEffect(() => {
    // Every new card opens with a transition, but reports its start only two frames later.
    let transition = beginInteraction()
    const end = () => transition.end()
    const stopStarts = navigation.addListener('transitionStart', () => {
      end()
      transition = beginInteraction()
    })
    const stopEnds = navigation.addListener('transitionEnd', end)
    return () => {
      stopStarts()
      stopEnds()
      end()
    }
  }, [navigation])
}

function useIsCovered() {
  const covering = useCardAnimation().next?.progress
  const [isCovered, setIsCovered] = useState(false)
  useEffect(() => {
    if (Platform.OS !== 'web') return
    if (!covering) return setIsCovered(false)
    // A listener on the progress itself misses a card that is there already, and hears nothing unless a style uses it.
    const follower = new Animated.Value(0)
    follower.addListener(({ value }) => setIsCovered(value === 1))
    const following = Animated.timing(follower, { toValue: covering, duration: 0, useNativeDriver: false })
    following.start()
    return () => following.stop()
  }, [covering])
  return isCovered && !!covering
}
