/*
 * Lists the calls that standInControl has recorded, grouped by service, and lets the reader choose
 * the outcome of each. The page finds the names, Call shows the records of one name, and Roads
 * writes the chosen outcome back. Records and settings live in standInControl, outside React, so
 * the page polls for the former and Roads mirrors the latter in state.
 */
import { useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { useInterval } from '@/core/format/useInterval'
import { ActionChip, colors, Icon, spacings, Text } from '@/design'
import { type CallName, OUTCOMES, settingOf, standInControl } from '@/platform/stand-in/control'
import { Specimen } from '../Specimen'

/**
 * Limits the records listed under an open call; the number in its head still counts all of them.
 */
const SHOWN_RECORDS = 20

/**
 * Takes the part before the first dot, so "maps.search" gives "maps". A name needs that dot:
 * without it indexOf returns -1 and slice would drop the last letter instead.
 */
const serviceOf = (call: CallName) => call.slice(0, call.indexOf('.'))

export function OutsideServicesPage() {
  // The stand-ins announce nothing, so the page looks for a newer record every second.
  useInterval({ active: true, callback: () => standInControl.records().at(-1)?.id })
  // A call appears once it has a record. Sorting keeps the order steady between polls: records of
  // b.x, a.y and b.x give a.y, b.x, and so the services a, b.
  const calls = [...new Set(standInControl.records().map(({ call }) => call))].sort()

  return [...new Set(calls.map(serviceOf))].map((service) => (
    <Specimen key={service} title={service} layout="bleed">
      {calls
        .filter((call) => serviceOf(call) === service)
        .map((call) => (
          <Call key={call} call={call} />
        ))}
    </Specimen>
  ))
}

function Call({ call }: { call: CallName }) {
  const [isOpen, setIsOpen] = useState(false)
  // The filter leaves exact matches of the name, whatever else records(call) may return.
  const records = standInControl.records(call).filter((record) => record.call === call)

  // The newest record is last, so the list takes the tail and turns it round: of 45 records it
  // shows the 45th down to the 26th. slice makes a copy, so reverse leaves the array it came from
  // alone. A given value of undefined is left out, while null is printed.
  return (
    <View style={styles.call}>
      <Pressable
        role="button"
        aria-label={call}
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        style={styles.head}
      >
        <Text typography="p2" style={styles.name}>
          {call.slice(call.indexOf('.') + 1)}
        </Text>
        <Text typography="p3" color="mediumGray">
          {records.length}
        </Text>
        <Icon kind={isOpen ? 'up_16' : 'down_16'} />
      </Pressable>
      {isOpen && <Roads call={call} />}
      {isOpen &&
        records
          .slice(-SHOWN_RECORDS)
          .reverse()
          .map(({ id, time, outcome, given }) => (
            <View key={id} style={styles.record}>
              <Text typography="p4" color="mediumGray">{`${new Date(time).toLocaleTimeString()} · ${outcome}`}</Text>
              {given !== undefined && (
                <Text typography="p4" selectable>
                  {JSON.stringify(given, null, 2)}
                </Text>
              )}
            </View>
          ))}
    </View>
  )
}

function Roads({ call }: { call: CallName }) {
  // Read when the call is opened, since closing it unmounts this component.
  const [setting, setSetting] = useState(settingOf(call))
  return (
    <View style={styles.roads}>
      {OUTCOMES.map((outcome) => (
        <ActionChip
          key={outcome}
          chipKind="choice"
          design={{ kind: 'labelOnly', label: outcome }}
          selected={setting === outcome}
          onPress={() => {
            standInControl.set(call, outcome)
            // Setting the control alone would not render anything, and the old chip would stay
            // selected.
            setSetting(outcome)
          }}
        />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  call: { marginHorizontal: spacings.xSmall, borderTopWidth: 1, borderColor: colors.ultraLightGray },
  head: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: spacings.tiny },
  name: { flex: 1 },
  roads: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny, marginBottom: spacings.xxSmall },
  record: {
    marginBottom: spacings.tiny,
    padding: spacings.xxSmall,
    borderRadius: 8,
    backgroundColor: colors.ultraLightGray,
  },
})
