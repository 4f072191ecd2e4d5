import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useCalculateTimeSlotLabel } from '@/core/delivery/local/timeWindowHooks'
import { formatLocalTime } from '@/core/delivery/local/timeWindows'
import { DateFormat } from '@/core/format/dateTime'
import { useLocalization } from '@/core/format/useLocalization'
import { RadioRow } from '@/core/ui/RadioRow'
import { ActionChip, ListDivider, spacings, Text, useHorizontalPadding } from '@/design'
import type { api } from '@/schema/api'
import { CANCEL_CONTENT, holds, toContents } from './answers'
import type { TimeWindowContent } from './localDeliveryDetailsSlice'

type Props = {
  timeWindows: api.TimeWindow[]
  /** "day": a row of chips a day. "none": a radio row a window, and one for having no time. */
  grouping: 'day' | 'none'
  selection: TimeWindowContent[]
  updateSelection: (content: TimeWindowContent) => void
}

type Slot = { content: TimeWindowContent; day: string; label: string }
type Choosing = Pick<Props, 'selection' | 'updateSelection'>

export function GroupedTimeSlots({ timeWindows, grouping, ...choosing }: Props) {
  const { t } = useTranslation()
  const { locale } = useLocalization()
  const labelOf = useCalculateTimeSlotLabel()
  const dayFormat = grouping === 'day' ? DateFormat.WEEKDAY_MONTH_AND_DAY : DateFormat.MONTH_AND_DAY
  const slots = toContents(timeWindows).map((content) => ({
    content,
    day: content.timeWindow?.from ? formatLocalTime(locale, content.timeWindow.from, dayFormat) : '',
    label: content.timeWindow ? labelOf(content.timeWindow) : '',
  }))

  if (grouping === 'day') {
    return [...new Set(slots.map(({ day }) => day))].map((day) => (
      <DayGroupedTimeSlot key={day} title={day} slots={slots.filter((slot) => slot.day === day)} {...choosing} />
    ))
  }
  const rows = [
    ...slots.map(({ content, day, label }) => ({ content, label: `${day}, ${label}` })),
    { content: CANCEL_CONTENT, label: t('local-delivery:timeframe-details.im-not-available') },
  ]
  return rows.map(({ content, label }) => (
    <Fragment key={label}>
      <RadioRow isSelected={holds(choosing.selection, content)} onPress={() => choosing.updateSelection(content)}>
        <Text typography="p2">{label}</Text>
      </RadioRow>
      <ListDivider />
    </Fragment>
  ))
}

function DayGroupedTimeSlot({ title, slots, selection, updateSelection }: Choosing & { title: string; slots: Slot[] }) {
  const padding = useHorizontalPadding()
  return (
    <View style={styles.day}>
      <Text typography="h6" style={padding}>
        {title}
      </Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={[styles.chips, padding]}>
        {slots.map(({ content, label }) => (
          <ActionChip
            key={label}
            chipKind="choice"
            design={{ kind: 'labelOnly', label }}
            accessibilityLabel={`${title}, ${label}`}
            selected={holds(selection, content)}
            onPress={() => updateSelection(content)}
          />
        ))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  day: { paddingVertical: spacings.tiny },
  chips: { gap: spacings.tiny, paddingVertical: spacings.tiny },
})
