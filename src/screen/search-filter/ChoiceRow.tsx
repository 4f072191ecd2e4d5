/*
 * Draws one pressable row of a choice list, either as a checkbox or as a plain row with an
 * optional mark. Whether isChecked is given decides the role, the accessibility state and the
 * start content.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Checkbox, colors, Icon, ListItem, PlatformPressable, spacings, Text } from '@/design'

export type ChoiceRowProps = {
  label: string
  subtitle?: { label: string; accessibilityLabel?: string }
  /** Given, the row has a checkbox. */
  isChecked?: boolean
  /**
   * Takes the place of count at the end of the row when both are given.
   */
  mark?: keyof typeof marks
  count?: string
  /**
   * Shown beside the checkbox, so a row without isChecked doesn't display it.
   */
  picture?: ReactNode
  /**
   * Nesting depth, as a multiple of the xSmall spacing: 2 shifts the row by two such steps.
   */
  indent?: number
  onPress: () => void
}

export function ChoiceRow({ label, subtitle, isChecked, mark, count, picture, indent = 0, onPress }: ChoiceRowProps) {
  // Compares with undefined because false is a real value here: an unchecked checkbox.
  const hasCheckbox = isChecked !== undefined
  // The pressable itself carries the checkbox role and state, which is why the drawn checkbox is
  // hidden from screen readers.
  const role = hasCheckbox
    ? ({ accessibilityRole: 'checkbox', accessibilityState: { checked: isChecked } } as const)
    : { accessibilityState: { selected: mark === 'chosen' } }

  return (
    <PlatformPressable {...role} onPress={onPress}>
      <ListItem
        style={[styles.row, { marginStart: indent * spacings.xSmall }]}
        startContent={
          hasCheckbox && (
            <View aria-hidden style={styles.start}>
              <Checkbox checked={isChecked} />
              {picture}
            </View>
          )
        }
        bodyContent={
          <>
            <Text typography="p2">{label}</Text>
            {subtitle && (
              <Text typography="p3" color="mediumGray" accessibilityLabel={subtitle.accessibilityLabel}>
                {subtitle.label}
              </Text>
            )}
          </>
        }
        endContent={
          mark ? (
            <Icon {...marks[mark]} />
          ) : (
            count && (
              <Text typography="p2" color="mediumGray">
                {count}
              </Text>
            )
          )
        }
      />
    </PlatformPressable>
  )
}

/**
 * The keys double as the allowed values of the mark prop, so an entry added here becomes a valid
 * mark.
 */
const marks = {
  chosen: { kind: 'checkmark_24', color: colors.primary },
  opens: { kind: 'right_24', color: colors.lightGray, style: { marginEnd: -spacings.tiny } },
} as const

const styles = StyleSheet.create({
  row: { minHeight: 54, paddingVertical: spacings.tiny },
  start: { flexDirection: 'row', alignItems: 'center', gap: spacings.xxSmall },
})
