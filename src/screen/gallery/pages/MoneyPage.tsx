/*
 * Shows two currency inputs, a former price next to a current one, and a price breakdown. Amounts
 * are whole cents, and an input's value has three forms: a number, null for no amount, and
 * undefined while the text is still being typed. The inputs report into the page's state, and
 * describe prints that state below each of them.
 */
import { useState } from 'react'
import type { Amount } from '@/core/money/amountText'
import { CurrencyInput } from '@/core/money/CurrencyInput'
import { type PriceBreakdownLine, PriceBreakdownTable } from '@/core/money/PriceBreakdownTable'
import { FormerPrice, PriceText } from '@/core/money/PriceText'
import { SwitchListItem, Text, TextButton } from '@/design'
import { Specimen } from '../Specimen'

/**
 * The total is typed in, not computed: 6200 + 0 + 560 - 500 = 6260. Whoever changes a line has to
 * change the last one too. The coupon is 0, so hiding it leaves the sum intact.
 */
const lines: PriceBreakdownLine[] = [
  { title: 'Subtotal', value: 6200 },
  { title: 'Shipping', value: 0 },
  { title: 'Sales tax', value: 560, tooltip: 'Worked out from your delivery address.' },
  { title: 'Coupon', value: 0, hidden: true },
  { title: 'Credits', value: -500, valueColor: 'primary' },
  { title: 'You pay', value: 6260, titleColor: 'darkGray', valueColor: 'darkGray', valueTypography: 'h4' },
]

/**
 * Only null turns into "no": 0 reads "0 cents", because ?? lets zero through.
 */
const describe = (amount: Amount | undefined) => (amount === undefined ? 'typing' : `${amount ?? 'no'} cents`)

export function MoneyPage() {
  const [price, setPrice] = useState<Amount | undefined>(8400)
  // Lives in the page rather than in the field, so it outlasts the field when the switch removes
  // it. In onParseValue, null and 0 skip the cap through &&, while 250,000 cents comes out as
  // 200,000, which is $2,000.
  const [limit, setLimit] = useState<Amount | undefined>(null)
  const [hasLimit, setHasLimit] = useState(true)

  return (
    <>
      <Specimen title="CurrencyInput">
        <CurrencyInput testID="gallery.price" typography="h0" centered value={price} onChangeValue={setPrice} />
        <Text typography="p3" color="mediumGray" style={{ textAlign: 'center' }}>{`Price: ${describe(price)}`}</Text>
        <TextButton kind="outlinedPrimary" title="Suggest $75" onPress={() => setPrice(7500)} />
      </Specimen>
      <Specimen title="Whole dollars up to 2,000, kept when the field goes">
        {hasLimit && (
          <CurrencyInput
            testID="gallery.limit"
            typography="p2"
            placeholder="Highest price"
            allowDecimals={false}
            settleOnUnmount
            value={limit}
            onParseValue={(amount) => amount && Math.min(amount, 200_000)}
            onChangeValue={setLimit}
          />
        )}
        <Text typography="p3" color="mediumGray">{`Limit: ${describe(limit)}`}</Text>
        <SwitchListItem
          text="Show the field"
          value={hasLimit}
          style={{ paddingHorizontal: 0, paddingVertical: 0 }}
          onValueChange={setHasLimit}
        />
      </Specimen>
      <Specimen title="FormerPrice">
        <PriceText typography="h6">
          $84.00 <FormerPrice typography="p3">$98.00</FormerPrice>
        </PriceText>
      </Specimen>
      <Specimen title="PriceBreakdownTable">
        <PriceBreakdownTable data={lines} zeroFormatter={() => 'Free'} />
      </Specimen>
    </>
  )
}
