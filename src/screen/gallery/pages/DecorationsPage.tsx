/*
 * Shows bubbles, a titled divider, a cross-fade, a banner and a list placeholder. Only the
 * cross-fade has behaviour: a shared value runs between 0 and 1, and pressing the button sends it
 * to the other end.
 */
import { StyleSheet, View } from 'react-native'
import { useSharedValue, withTiming } from 'react-native-reanimated'
import { InviteReferralBanner } from '@/core/account/InviteReferralBanner'
import { ListPlaceholder } from '@/core/ui/list/ListPlaceholder'
import { Bubble, FadeReplace, IconButton, spacings, Text, TitledDivider } from '@/design'
import { noop } from '@/util/values'
import { Specimen } from '../Specimen'

export function DecorationsPage() {
  // A Reanimated shared value, so the fade runs without rendering the page again.
  const fade = useSharedValue(0)
  // Both faces get the same props, so a press toggles the fade whichever of them receives it. `as
  // const` keeps `iconKind` a literal type instead of a plain string.
  const button = {
    iconKind: 'cart_24',
    accessibilityLabel: 'Fade',
    // Picks the farther end from the current value, so a press in mid-fade also works: at 0.3 it
    // heads for 1, at 0.7 it heads back to 0.
    onPress: () => fade.set(withTiming(fade.get() < 0.5 ? 1 : 0)),
  } as const

  return (
    <>
      <Specimen title="Bubble" style={styles.spaced}>
        <Bubble kind="filledGray" triangleOffset={64} style={styles.bubble}>
          <Text typography="p3">Three people have this in their cart.</Text>
        </Bubble>
        <Bubble kind="outlinedWhite" triangleOffset={160} style={styles.bubble}>
          <Text typography="p3">Pay for shipping once.</Text>
        </Bubble>
      </Specimen>
      <Specimen title="TitledDivider">
        <View style={styles.spaced}>
          <TitledDivider title="or" color="mediumGray" />
        </View>
      </Specimen>
      <Specimen title="FadeReplace: press it" layout="row">
        <FadeReplace
          fadeInterpolation={fade}
          start={<IconButton {...button} type={{ name: 'withBackground', style: 'filledDark' }} />}
          end={<IconButton {...button} type={{ name: 'iconOnly' }} />}
        />
      </Specimen>
      <Specimen title="InviteReferralBanner">
        <InviteReferralBanner withDetail onPress={noop} />
      </Specimen>
      <Specimen title="ListPlaceholder" layout="bleed">
        <ListPlaceholder />
      </Specimen>
    </>
  )
}

const styles = StyleSheet.create({
  spaced: { paddingTop: spacings.xxSmall, gap: spacings.standard },
  bubble: { padding: spacings.xxSmall },
})
