/*
 * Shows search bars and text inputs, with the parts that need a handle on another input. Refs do
 * two jobs here: a button inside a search bar cancels that same bar, and the street input names
 * the city input as the next one.
 */
import { useRef, useState } from 'react'
import { StyleSheet } from 'react-native'
import {
  colors,
  IconButton,
  SearchBar,
  type SearchBarHandle,
  spacings,
  TextInput,
  type TextInputHandle,
} from '@/design'
import { Specimen } from '../Specimen'

export function InputsPage() {
  const [query, setQuery] = useState('')
  const [keyword, setKeyword] = useState('shoes')
  const [city, setCity] = useState('Portland')
  // Read only when the Cancel button is pressed, by which time the bar is mounted and has set it.
  const searchBar = useRef<SearchBarHandle>(null)
  // Handed over as the ref itself, not its `current`, because the city input is not mounted yet
  // when the street input first renders.
  const cityInput = useRef<TextInputHandle>(null)
  return (
    <>
      <Specimen title="SearchBar">
        <SearchBar value={query} onChangeText={setQuery} />
        <SearchBar
          ref={searchBar}
          value={keyword}
          placeholder="Search your listings"
          start={
            <IconButton
              type={{ name: 'iconOnly' }}
              iconKind="left_24"
              accessibilityLabel="Cancel"
              onPress={() => searchBar.current?.cancel()}
            />
          }
          onChangeText={setKeyword}
        />
      </Specimen>
      <Specimen title="TextInput: the return key moves on">
        <TextInput typography="p2" placeholder="Street" nextInput={cityInput} style={styles.field} />
        <TextInput
          ref={cityInput}
          typography="p2"
          placeholder="City"
          value={city}
          cursorAtTheEndOnFocus
          style={styles.field}
          onChangeText={setCity}
        />
        <TextInput
          typography="p2"
          placeholder="Describe your item"
          multiline
          blurOnSubmit={false}
          style={[styles.field, styles.area]}
        />
      </Specimen>
    </>
  )
}

/**
 * Android centres the text of a tall multiline input unless it is aligned to the top.
 */
const styles = StyleSheet.create({
  field: { paddingVertical: spacings.xxSmall, borderBottomWidth: 1, borderColor: colors.lightGray },
  area: { minHeight: 110, textAlignVertical: 'top' },
})
