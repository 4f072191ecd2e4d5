/*
 * Draws the section titles along the edge of the list and reports the one under the finger, at the
 * first touch and on each move. The measured height of the edge sets the letter height, which
 * serves both the drawing and the way from finger position to letter.
 */
import { useRef, useState } from 'react'
import { type GestureResponderEvent, StyleSheet, View } from 'react-native'
import { spacings, Text } from '@/design'
import { SECTION_TITLES } from './brandRows'

const LETTER_HEIGHT = 18
const LEAST_LETTER_HEIGHT = 11

/** Tap or slide along it. Screen readers have the headings and the search instead. */
export function LetterBar({ onLetter }: { onLetter: (letter: string) => void }) {
  const [room, setRoom] = useState(0)
  const top = useRef(0)
  // The 27 titles share the room, at most 18 each: a room of 400 gives 14. Below 297 the result is
  // under 11 and no bar is drawn, which also holds before the first layout, when the room is 0.
  const letterHeight = Math.min(LETTER_HEIGHT, Math.floor(room / SECTION_TITLES.length))

  function follow({ nativeEvent }: GestureResponderEvent) {
    // At a letter height of 14, a finger 30 below the top gives index 2, "C". Beyond either end
    // there is no such index, and nothing is reported.
    const letter = SECTION_TITLES[Math.floor((nativeEvent.pageY - top.current) / letterHeight)]
    if (letter) onLetter(letter)
  }

  function begin(event: GestureResponderEvent) {
    // Page position minus position within the bar is the bar's top on the page. This relies on
    // "box-only" below: if a letter were the touch target, locationY would count from that letter.
    top.current = event.nativeEvent.pageY - event.nativeEvent.locationY
    follow(event)
  }

  return (
    <View aria-hidden style={styles.edge} onLayout={(event) => setRoom(event.nativeEvent.layout.height)}>
      {letterHeight >= LEAST_LETTER_HEIGHT && (
        <View
          style={styles.bar}
          onStartShouldSetResponder={() => true}
          onResponderTerminationRequest={() => false}
          onResponderGrant={begin}
          onResponderMove={follow}
        >
          {SECTION_TITLES.map((letter) => (
            <Text
              key={letter}
              typography={letterHeight < 14 ? 'p5' : 'h7'}
              color="primary"
              allowFontScaling={false}
              style={{ lineHeight: letterHeight }}
            >
              {letter}
            </Text>
          ))}
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  edge: {
    position: 'absolute',
    top: spacings.tiny,
    bottom: spacings.tiny,
    end: 0,
    justifyContent: 'center',
    pointerEvents: 'box-none',
  },
  bar: { width: spacings.medium, alignItems: 'center', pointerEvents: 'box-only', cursor: 'pointer' },
})
