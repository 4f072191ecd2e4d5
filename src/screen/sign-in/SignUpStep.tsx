import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { FORM_MAX_WIDTH } from '@/core/ui/FormScreen'
import { LoadingStateOverlay, spacings } from '@/design'
import { StepProgressView } from './StepProgressView'
import { SIGN_UP_TOTAL_STEPS } from './signUpSteps'

type Props = { step: number; isBusy: boolean; children: ReactNode }

export function SignUpStep({ step, isBusy, children }: Props) {
  return (
    <>
      <View style={styles.progress}>
        <StepProgressView currentStep={step} totalSteps={SIGN_UP_TOTAL_STEPS} />
      </View>
      {children}
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}

const styles = StyleSheet.create({
  progress: {
    width: '100%',
    maxWidth: FORM_MAX_WIDTH,
    alignSelf: 'center',
    paddingTop: spacings.tiny,
    paddingBottom: spacings.xSmall,
  },
})
