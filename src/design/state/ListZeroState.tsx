/*
 * Fills a ZeroState for a list without entries: a drawing on top, then a sentence or a column of
 * hints. Hints are wrapped in a function, because ZeroState draws a string as text but calls a
 * function and places what it returns.
 */
import type { ComponentProps } from 'react'
import { StyleSheet, View } from 'react-native'
import { Illustration } from '../image/Illustration'
import { EmptyRow } from '../row/EmptyRow'
import { spacings } from '../tokens/spacings'
import { ZERO_STATE_TOP_SIZE, ZeroState, type ZeroStateProps } from './ZeroState'

type Art = ComponentProps<typeof Illustration>['source']
type Hint = { art: Art; text: string }
type Props = Pick<ZeroStateProps, 'headline' | 'ctaButtonProps'> & { art: Art; body?: string | Hint[] }

/** The empty face of a list: a drawing and a headline over a sentence or a few hints with drawings of their own. */
export function ListZeroState({ art, body, ...props }: Props) {
  // An empty array is still an array, so it gives an empty column and not a missing body.
  return (
    <ZeroState
      {...props}
      top={<Illustration source={art} size={ZERO_STATE_TOP_SIZE} />}
      body={Array.isArray(body) ? () => <Hints hints={body} /> : body}
      style={styles.block}
    />
  )
}

function Hints({ hints }: { hints: Hint[] }) {
  // The texts serve as keys, so two hints of one list must not share a text.
  return (
    <View style={styles.hints}>
      {hints.map(({ art, text }) => (
        <EmptyRow
          key={text}
          icon={<Illustration source={art} size={36} style={styles.spot} />}
          text={text}
          textProps={{ typography: 'p2', color: 'mediumGray' }}
        />
      ))}
    </View>
  )
}

/**
 * The block centers its children, so the column must stretch itself to take the full width.
 */
const styles = StyleSheet.create({
  block: { marginTop: spacings.xLarge },
  hints: { alignSelf: 'stretch', gap: spacings.xSmall, marginTop: spacings.standard },
  spot: { flexShrink: 0, marginEnd: spacings.xxSmall },
})
