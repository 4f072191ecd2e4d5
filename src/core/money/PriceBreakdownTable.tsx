/*
 * Stacks the visible lines of a price breakdown, drawing each with its own component or else as a
 * standard entry.
 */
import type { ComponentProps, ComponentType } from 'react'
import { Stack, spacings, testIDs } from '@/design'
import { PriceBreakdownEntry, type PriceLine } from './PriceBreakdownEntry'

/**
 * Line stands for the caller's own line type, so a custom Component receives its extra fields too.
 */
export interface PriceBreakdownLine<Line = PriceLine> extends PriceLine {
  /** Needed where two titles of a table are the same. */
  key?: string
  /**
   * Such a line is filtered out before the stack sees it, so it leaves no gap.
   */
  hidden?: boolean
  /** Draws the whole line. */
  Component?: ComponentType<{ item: Line }>
}

/**
 * These props are spread last and can replace the spacing, keys or rendering, but not the data.
 */
interface Props<Line> extends Partial<Omit<ComponentProps<typeof Stack<Line>>, 'data'>> {
  data: readonly Line[]
  testID?: string
  zeroFormatter?: (line: Line) => string
}

export function PriceBreakdownTable<Line extends PriceBreakdownLine<Line>>({
  data,
  testID,
  zeroFormatter,
  ...props
}: Props<Line>) {
  const entryID = testIDs.components.PriceBreakdownTable(testID).entry.ID

  return (
    <Stack
      data={data.filter((line) => line.hidden !== true)}
      keyExtractor={(line) => line.key ?? line.title}
      spacing={spacings.micro}
      renderItem={({ item }) =>
        item.Component ? (
          <item.Component item={item} />
        ) : (
          <PriceBreakdownEntry item={item} testID={entryID} zeroFormatter={zeroFormatter} />
        )
      }
      {...props}
    />
  )
}
