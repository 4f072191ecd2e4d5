import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { colors, spacings, useHorizontalPadding } from '@/design'
import { api } from '@/schema/api'
import { HomeContentWrapper } from './HomeContentWrapper'
import { StepCounter } from './StepCounter'
import { ServerText, toSectionTitle } from './serverContent'

type Step = api.HomeMultiStepContent.HomeStep

const isInProgress = (step: Step) => step.status === api.HomeMultiStepContent.HomeStep.Status.IN_PROGRESS

export function HomeMultiStep({ content: { title, steps } }: { content: api.HomeMultiStepContent }) {
  const padding = useHorizontalPadding()
  const [chosen, setChosen] = useState(0)
  const selected = steps[chosen] ?? steps[0]

  useEffect(() => setChosen(steps.findIndex(isInProgress)), [steps])

  return (
    <HomeContentWrapper title={toSectionTitle(title)}>
      {selected && (
        <View style={padding}>
          <View style={styles.bubbles}>
            {steps.map((step, position) => (
              <StepCounter
                key={position}
                step={step}
                showSeparator={position < steps.length - 1}
                showArrow={step === selected}
                onPress={() => setChosen(position)}
              />
            ))}
          </View>
          <StepDescription step={selected} />
        </View>
      )}
    </HomeContentWrapper>
  )
}

function StepDescription({ step: { description } }: { step: Step }) {
  const { handle } = useDeepLinking('StepDescription')
  return (
    <View style={styles.description}>
      <ServerText value={description} typography="h4" onLinkPress={(n) => handle(description?.links[n]?.url ?? '')} />
    </View>
  )
}

const styles = StyleSheet.create({
  bubbles: { flexDirection: 'row', paddingTop: spacings.xSmall, paddingHorizontal: spacings.xSmall },
  description: {
    marginBottom: spacings.tiny,
    padding: spacings.xSmall,
    borderRadius: 8,
    backgroundColor: colors.paperWhite,
  },
})
