/*
 * Shows delivery addresses as a sideways row of cards with the default one first and highlighted.
 * Pressing a card passes its address to the function from useChooseAddress, which also receives a
 * callback that scrolls the row to its start. No choice is kept here: highlight and order both
 * follow isDefault on the addresses passed in.
 */
import { type ComponentRef, useRef } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { useAddressFormat, useNameFormat } from '@/core/format/contactHooks'
import { colors, maxFontSizeMultipliers, PlatformPressable, spacings, Text } from '@/design'
import type { api } from '@/schema/api'
import { useChooseAddress } from './hooks/useChooseAddress'
import type { MeetupFilter } from './hooks/useMeetupFilter'

type Props = { addresses: api.DeliverAddress[]; filter: MeetupFilter }

export function AddressListHorizontalLayout({ addresses, filter }: Props) {
  const list = useRef<ComponentRef<typeof ScrollView>>(null)
  // Offset 0 is where the default card sits after sorting. The optional call covers a ref that is
  // null because the list isn't mounted.
  const choose = useChooseAddress(filter, () => list.current?.scrollTo({ x: 0 }))
  // Copies before sorting, as sort works in place and the array belongs to the caller. True counts
  // as 1 and false as 0, so flags false, true, false give the second address first, and the other
  // two keep their order.
  const defaultFirst = [...addresses].sort((a, b) => Number(b.isDefault) - Number(a.isDefault))

  return (
    <ScrollView ref={list} horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.list}>
      {defaultFirst.map((address) => (
        <AddressListItem key={address.id} address={address} onSaveAddress={choose} />
      ))}
    </ScrollView>
  )
}

type ItemProps = { address: api.DeliverAddress; onSaveAddress: (address: api.DeliverAddress) => void }

/**
 * The two format hooks are called inside the JSX, so they must stay unconditional and out of
 * onPress. Line breaks in the address become commas, so "1 Main St\nSpringfield" reads "1 Main St,
 * Springfield" and makes better use of the two lines allowed.
 */
function AddressListItem({ address, onSaveAddress }: ItemProps) {
  const { isDefault } = address
  const maxFontSizeMultiplier = maxFontSizeMultipliers.small
  return (
    <PlatformPressable
      accessibilityState={{ selected: isDefault }}
      style={[styles.card, isDefault && styles.defaultCard]}
      onPress={() => onSaveAddress(address)}
    >
      <Text typography={isDefault ? 'h6' : 'p3'} numberOfLines={1} maxFontSizeMultiplier={maxFontSizeMultiplier}>
        {useNameFormat().format(address)}
      </Text>
      <Text typography={isDefault ? 'h5' : 'p2'} numberOfLines={2} maxFontSizeMultiplier={maxFontSizeMultiplier}>
        {useAddressFormat().format(address).replaceAll('\n', ', ')}
      </Text>
    </PlatformPressable>
  )
}

/**
 * defaultCard is applied after card, so its border color wins.
 */
const styles = StyleSheet.create({
  list: { gap: spacings.xxSmall, paddingHorizontal: spacings.xSmall, paddingTop: spacings.tiny },
  card: {
    width: 240,
    gap: spacings.micro,
    padding: spacings.xxSmall,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.lightGray,
  },
  defaultCard: { borderColor: colors.primary, backgroundColor: colors.primaryHighlight },
})
