import { StyleSheet, View } from 'react-native'
import {
  colors,
  DashedLine,
  maxFontSizeMultipliers,
  Pressable,
  spacings,
  Text,
  usePixelRatioFontScale,
  withOpacity,
} from '@/design'
import { api } from '@/schema/api'

type Step = api.HomeMultiStepContent.HomeStep
type Props = { step: Step; showSeparator: boolean; showArrow: boolean; onPress: () => void }

const BUBBLE = 28
const LINE_THICKNESS = 2

const LOOKS = {
  completed: { fill: 'primary', label: 'white', borderWidth: 0, halos: [], line: 'primary' },
  inProgress: { fill: 'white', label: 'primary', borderWidth: 2, halos: [44, 36], line: 'ultraLightGray' },
  upcoming: { fill: 'ultraLightGray', label: 'mediumGray', borderWidth: 0, halos: [], line: 'ultraLightGray' },
} as const

function lookOf({ status }: Step) {
  const { COMPLETED, IN_PROGRESS } = api.HomeMultiStepContent.HomeStep.Status
  if (status === COMPLETED) return LOOKS.completed
  return status === IN_PROGRESS ? LOOKS.inProgress : LOOKS.upcoming
}

const useGetCircleScaling = () => Math.min(usePixelRatioFontScale(), maxFontSizeMultipliers.minA11y)

function useGetCircleStyle() {
  const scale = useGetCircleScaling()
  return (diameter: number) => {
    const size = diameter * scale
    return { width: size, height: size, borderRadius: size / 2 }
  }
}

export function StepCounter({ step, showSeparator, showArrow, onPress }: Props) {
  const scale = useGetCircleScaling()
  return (
    <View style={[styles.counter, showSeparator && styles.share]}>
      <View style={[styles.column, { gap: spacings.xxSmall * scale }]}>
        <StepBubble step={step} isSelected={showArrow} onPress={onPress} />
        <View style={[styles.arrow, !showArrow && styles.hidden]} />
      </View>
      {showSeparator && (
        <View style={[styles.share, { marginTop: (BUBBLE * scale - LINE_THICKNESS) / 2 }]}>
          <DashedLine dashLength={4} dashGap={4} dashThickness={LINE_THICKNESS} dashColor={lookOf(step).line} />
        </View>
      )}
    </View>
  )
}

function StepBubble({ step, isSelected, onPress }: { step: Step; isSelected: boolean; onPress: () => void }) {
  const circle = useGetCircleStyle()
  const { fill, label, borderWidth, halos } = lookOf(step)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ selected: isSelected }}
      hitSlop={spacings.tiny}
      style={styles.centered}
      onPress={onPress}
    >
      {halos.map((diameter) => (
        <View key={diameter} style={[styles.halo, circle(diameter)]} />
      ))}
      <View style={[styles.centered, styles.bubble, circle(BUBBLE), { backgroundColor: colors[fill], borderWidth }]}>
        <Text typography="h6" color={label} maxFontSizeMultiplier={maxFontSizeMultipliers.minA11y}>
          {step.name?.string}
        </Text>
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  counter: { flexDirection: 'row' },
  share: { flex: 1 },
  // Above the dashed line, which the halos reach over.
  column: { alignItems: 'center', zIndex: 1 },
  centered: { alignItems: 'center', justifyContent: 'center' },
  bubble: { borderColor: colors.primary },
  halo: { position: 'absolute', backgroundColor: withOpacity(colors.primary, 0.2) },
  arrow: {
    borderWidth: spacings.tiny,
    borderTopWidth: 0,
    borderColor: colors.transparent,
    borderBottomColor: colors.paperWhite,
  },
  hidden: { opacity: 0 },
})
