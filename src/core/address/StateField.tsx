import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { BottomSheet } from '@/core/ui/sheet/BottomSheet'
import { colors, Icon, PlatformPressable, Pressable, spacings, Text } from '@/design'

/** With the territories and the three regions of military mail. */
const STATES = `AA AE AK AL AP AR AS AZ CA CO CT DC DE FL GA GU HI IA ID IL IN KS KY LA MA MD ME MI MN MO MP MS MT
NC ND NE NH NJ NM NV NY OH OK OR PA PR RI SC SD TN TX UT VA VI VT WA WI WV WY`.split(/\s/)

type Props = { value: string; onChange: (state: string) => void }

/** Looks like a text field, and opens the states' two-letter codes. */
export function StateField({ value, onChange }: Props) {
  const { t } = useTranslation()
  const [isOpen, setIsOpen] = useState(false)
  const title = t('address:form.state')

  function choose(state: string) {
    setIsOpen(false)
    onChange(state)
  }

  return (
    <View>
      <Text typography="h6" color="black" aria-hidden>
        {title}
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={value ? `${title}, ${value}` : title}
        style={styles.field}
        onPress={() => setIsOpen(true)}
      >
        <Text typography="p2" color={value ? 'darkGray' : 'mediumGray'}>
          {value || t('address:form.choose')}
        </Text>
        <Icon kind="down_16" color={colors.mediumGray} />
        <View style={styles.underline} />
      </Pressable>
      <BottomSheet isVisible={isOpen} title={title} noPadding onClose={() => setIsOpen(false)}>
        <ScrollView role="radiogroup" contentContainerStyle={styles.codes}>
          {STATES.map((state) => (
            <PlatformPressable
              key={state}
              accessibilityRole="radio"
              aria-checked={state === value}
              style={[styles.code, state === value && styles.chosen]}
              onPress={() => choose(state)}
            >
              <Text typography="h5" color={state === value ? 'white' : 'darkGray'}>
                {state}
              </Text>
            </PlatformPressable>
          ))}
        </ScrollView>
      </BottomSheet>
    </View>
  )
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: spacings.nano,
    paddingVertical: spacings.xxSmall,
  },
  underline: { position: 'absolute', start: 0, end: 0, bottom: 0, height: 1, backgroundColor: colors.lightGray },
  codes: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: spacings.tiny, paddingBottom: spacings.xSmall },
  code: { minWidth: '16.66%', alignItems: 'center', padding: spacings.xxSmall, borderRadius: 4 },
  chosen: { backgroundColor: colors.primary },
})
