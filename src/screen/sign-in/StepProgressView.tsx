import { StyleSheet, View } from 'react-native'
import { type ColorKey, colors, spacings } from '@/design'

type Props = { currentStep?: number; totalSteps: number; currentStepColor?: ColorKey; futureStepColor?: ColorKey }

export function StepProgressView({
  currentStep = 0,
  totalSteps,
  currentStepColor = 'primary',
  futureStepColor = 'ultraLightGray',
}: Props) {
  if (currentStep >= totalSteps) return null
  const steps = Array.from({ length: totalSteps }, (_, step) => step)

  return (
    <View style={styles.row}>
      {steps.map((step) => (
        <View
          key={step}
          style={[
            styles.segment,
            { backgroundColor: colors[step <= currentStep ? currentStepColor : futureStepColor] },
          ]}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacings.micro, paddingHorizontal: spacings.xSmall },
  segment: { flex: 1, height: 4, borderRadius: 2 },
})
