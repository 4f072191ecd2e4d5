/*
 * Shows action chips, labels and badges side by side. The same set of chips is drawn once for each
 * chip kind, and each set keeps its own selected state.
 */
import { useState } from 'react'
import { ActionChip, type ActionChipProps, BadgeCount, BadgeDot, Icon, LabelChip, spacings, WithBadge } from '@/design'
import { Specimen } from '../Specimen'

export function ChipsPage() {
  // The glyph badges use `count ?? 'dot'` as key, which replaces only the `undefined` entry: the
  // keys are `dot`, 2, 120 and 0. With `||` the 0 would turn into `dot` as well and two children
  // would share a key.
  return (
    <>
      <Chips chipKind="choice" />
      <Chips chipKind="button" />
      <Specimen title="Labels" layout="row">
        <LabelChip title="Offer" kind="emphasis" />
        <LabelChip title="Prepaid label" />
        <LabelChip title="Seller" kind="dark" />
      </Specimen>
      <Specimen title="Badges" layout="row">
        <BadgeDot />
        <BadgeCount count={1} />
        <BadgeCount count={42} />
        <BadgeCount count={100} />
      </Specimen>
      <Specimen title="On a glyph: without a count, 2, 120, 0" layout="row" style={{ gap: spacings.medium }}>
        {[undefined, 2, 120, 0].map((count) => (
          <WithBadge key={count ?? 'dot'} badgeCount={count}>
            <Icon kind="cart_24" />
          </WithBadge>
        ))}
      </Specimen>
    </>
  )
}

/**
 * Only the first chip reacts to a press; the others show fixed states.
 */
function Chips({ chipKind }: Pick<ActionChipProps, 'chipKind'>) {
  // Starts as selected, so the chosen look is visible at once and one press shows the plain one.
  const [selected, setSelected] = useState(true)
  return (
    <Specimen title={`Chips, ${chipKind}`} layout="row">
      <ActionChip
        chipKind={chipKind}
        design={{ kind: 'labelOnly', label: 'Free shipping' }}
        selected={selected}
        onPress={() => setSelected(!selected)}
      />
      <ActionChip chipKind={chipKind} design={{ kind: 'labelIcon', label: 'Size', icon: 'down_16' }} />
      <ActionChip chipKind={chipKind} design={{ kind: 'iconLabel', label: 'Sort', icon: 'sort_16' }} />
      <ActionChip chipKind={chipKind} design={{ kind: 'iconOnly', icon: 'filter_24' }} accessibilityLabel="Filters" />
      <ActionChip chipKind={chipKind} design={{ kind: 'labelOnly', label: 'Disabled' }} disabled />
      <ActionChip chipKind={chipKind} design={{ kind: 'labelOnly', label: 'Chosen, disabled' }} selected disabled />
    </Specimen>
  )
}
