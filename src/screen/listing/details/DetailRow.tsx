/*
 * Draws a pressable row with a title and a value or placeholder, in one of two layouts chosen by
 * whether the listing is a lite one. Both layouts take the same props, and share the press and
 * accessibility settings and the value text, so they differ in looks but not in behaviour.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useListingContext } from '@/core/listing/listingContext'
import { colors, Icon, InfoListItem, ListDivider, PlatformPressable, spacings, Text } from '@/design'

type Props = {
  title: string
  /**
   * An empty string counts as no value, both in the text shown and in the spoken label.
   */
  value?: string
  /** Below the value, in the regular form. */
  note?: ReactNode
  /**
   * Spoken in place of the value, for one that reads badly aloud. It is ignored while there is no
   * value.
   */
  valueAccessibilityLabel?: string
  placeholder: string
  disabled?: boolean
  onPress: () => void
}

/** A value of the form that is chosen on another screen. */
export function DetailRow(props: Props) {
  return useListingContext().isLiteListing ? (
    <LiteListingDetailComponent {...props} />
  ) : (
    <ListingDetailComponent {...props} />
  )
}

/**
 * The note is part of the row's body, so a tap on it counts as a tap on the row. The divider is
 * outside the pressable.
 */
function ListingDetailComponent(props: Props) {
  const body = (
    <>
      <Value {...props} />
      {props.note}
    </>
  )
  return (
    <>
      <PlatformPressable {...pressablePropsOf(props)}>
        <InfoListItem kind="horizontal" title={props.title} body={body} end="arrow" />
      </PlatformPressable>
      <ListDivider />
    </>
  )
}

/** Looks like the text fields around it. */
function LiteListingDetailComponent(props: Props) {
  return (
    <PlatformPressable {...pressablePropsOf(props)} style={styles.lite}>
      <Text typography="h6">{props.title}</Text>
      <View style={styles.liteField}>
        <View style={styles.liteValue}>
          <Value {...props} />
        </View>
        <Icon kind="right_24" color={colors.mediumGray} style={styles.arrow} />
      </View>
    </PlatformPressable>
  )
}

/**
 * Joins title and value into one label: title Brand with no value and placeholder Select reads as
 * "Brand, Select". The label sits on the pressable, so the row is announced as one element.
 */
const pressablePropsOf = ({ title, value, valueAccessibilityLabel, placeholder, disabled, onPress }: Props) => ({
  accessibilityLabel: `${title}, ${value ? (valueAccessibilityLabel ?? value) : placeholder}`,
  disabled,
  onPress,
})

/**
 * A disabled row keeps its value but shows it in the grey of a placeholder.
 */
function Value({ value, placeholder, disabled }: Props) {
  return (
    <Text typography="p2" color={value && !disabled ? 'darkGray' : 'mediumGray'}>
      {value || placeholder}
    </Text>
  )
}

const styles = StyleSheet.create({
  lite: { gap: spacings.xSmall, paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
  liteField: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingBottom: spacings.tiny,
    borderBottomWidth: 1,
    borderColor: colors.lightGray,
  },
  liteValue: { flex: 1 },
  arrow: { marginEnd: -spacings.tiny, marginVertical: -1 },
})
