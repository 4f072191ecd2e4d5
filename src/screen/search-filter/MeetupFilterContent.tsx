/*
 * Lets the user set where and how far away a meetup may be. The top part is a row of saved
 * addresses if the store has some, or a zip code field if not; below it are chips for the distance
 * limits. The filter object passed in carries the zip code state and the content mode, and that
 * mode tells the selector and the operation which distance limit to read and write. Appearing and
 * pressing a chip are both tracked with the same source and zip code.
 */
import { useEffect, useEffectEvent } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { getHighVolumeSeller } from '@/core/api/endpoints/kyc'
import { useMaxInputLength } from '@/core/format/contactHooks'
import { selectUserZipCode } from '@/core/search/state/searchSelectors'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { ActionChip, spacings, TextField } from '@/design'
import { splitArray } from '@/util/lists'
import { AddressListHorizontalLayout } from './AddressListHorizontalLayout'
import type { MeetupFilter } from './hooks/useMeetupFilter'
import { location_component_range_tap, location_component_view } from './meetupEvents'
import { chooseDistanceLimit, selectDistanceLimit } from './operations/meetupFilterOperations'

/**
 * Used as the row length. Chips share their row's width evenly, so a last row with two chips shows
 * wider ones than a row of three.
 */
const CHIPS_IN_A_ROW = 3

export function MeetupFilterContent({ filter, distances }: { filter: MeetupFilter; distances: number[] }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { contentMode } = filter
  // Object.values runs outside the selector on purpose: inside, it would return a new array each
  // time and look like a change after unrelated store updates.
  const addresses = Object.values(useAppSelector((state) => state.entity.deliverAddresses))
  const chosenLimit = useAppSelector((state) => selectDistanceLimit(state, contentMode))
  // A string pattern replaces the first hyphen only, so "a-b" becomes "a_b".
  const source = contentMode.type.replace('-', '_')
  const zipCode = useAppSelector(selectUserZipCode)

  // An effect event reads the current values when called without being a dependency, so a later
  // change of limit, zip code or addresses doesn't send the view event again.
  const appear = useEffectEvent(() => {
    if (addresses.length > 0) dispatch(getHighVolumeSeller())
    dispatch(location_component_view.trackThunk({ source, distance: chosenLimit, zipCode }))
  })
  // The empty list makes this run on mount only. Addresses that arrive later switch the layout but
  // don't trigger the seller request.
  useEffect(() => appear(), [])

  // Pressing the chosen chip clears the limit: with 10 chosen, pressing 10 stores undefined and
  // pressing 20 stores 20. The event carries the pressed distance in both cases.
  function pressDistance(distance: number) {
    dispatch(location_component_range_tap.trackThunk({ source, distance, zipCode }))
    dispatch(chooseDistanceLimit(contentMode, distance === chosenLimit ? undefined : distance))
  }

  // Each chip row is keyed by its first distance and each chip by its own, so the distances must
  // be unique.
  return (
    <View style={styles.content}>
      {addresses.length > 0 ? (
        <AddressListHorizontalLayout addresses={addresses} filter={filter} />
      ) : (
        <ZipInputLayout filter={filter} />
      )}
      <View style={styles.rows}>
        {splitArray(distances, CHIPS_IN_A_ROW).map((row) => (
          <View key={row[0]} style={styles.row}>
            {row.map((distanceLimit) => (
              <ActionChip
                key={distanceLimit}
                chipKind="choice"
                design={{ kind: 'labelOnly', label: t('meetup:distance-limit-format', { distanceLimit }) }}
                selected={distanceLimit === chosenLimit}
                style={styles.chip}
                onPress={() => pressDistance(distanceLimit)}
              />
            ))}
          </View>
        ))}
      </View>
    </View>
  )
}

/**
 * Typing goes straight to the filter, but the done key saves only while there is no error message.
 * The placeholder prefers the user's preferred zip code, while the accessibility label keeps the
 * general wording so that the field's purpose is still announced.
 */
function ZipInputLayout({ filter }: { filter: MeetupFilter }) {
  const { t } = useTranslation()
  const { zipCodeErrorMessage: error } = filter
  const label = t('meetup:filter-bottom-sheet.default-zip-code-placeholder')
  return (
    <TextField
      kind="text"
      value={filter.zipCode}
      placeholder={filter.preferredZipCode ?? label}
      accessibilityLabel={label}
      helperText={error === undefined ? undefined : { pattern: 'error', text: error }}
      maxLength={useMaxInputLength()}
      keyboardType="numeric"
      textContentType="postalCode"
      returnKeyType="done"
      autoCorrect={false}
      hideClearButton
      hideCharacterCount
      style={styles.zipCode}
      textInputStyle={styles.centered}
      helperTextStyle={styles.centered}
      onChangeText={filter.setZipCode}
      onSubmitEditing={() => error === undefined && filter.saveZipCode()}
    />
  )
}

const styles = StyleSheet.create({
  content: { gap: spacings.standard },
  zipCode: { marginTop: spacings.xSmall, marginHorizontal: spacings.xSmall },
  centered: { textAlign: 'center' },
  rows: { gap: spacings.xxSmall, marginHorizontal: spacings.xSmall },
  row: { flexDirection: 'row', gap: spacings.xxSmall },
  chip: { flex: 1 },
})
