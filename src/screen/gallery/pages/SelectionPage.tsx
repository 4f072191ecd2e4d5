/*
 * Shows radios, checkboxes and switches in their states. One boolean drives the live ones, so they
 * change together, while the disabled and mixed samples are fixed.
 */
import { useState } from 'react'
import { Checkbox, ListDivider, Radio, SwitchListItem } from '@/design'
import { Specimen } from '../Specimen'

export function SelectionPage() {
  const [isOn, setIsOn] = useState(true)
  // Both halves of a pair call this, so pressing the radio that is already selected moves the
  // selection to the other. Exactly one of the two is selected at any time.
  const flip = () => setIsOn(!isOn)
  return (
    <>
      <Specimen title="Radio" layout="row" style={{ gap: 24 }}>
        <Radio selected={isOn} accessibilityLabel="On" onPress={flip} />
        <Radio selected={!isOn} accessibilityLabel="Off" onPress={flip} />
        <Radio selected disabled />
        <Radio disabled />
      </Specimen>
      <Specimen title="Checkbox" layout="row" style={{ gap: 24 }}>
        <Checkbox checked={isOn} accessibilityLabel="On" onPress={flip} />
        <Checkbox checked={!isOn} accessibilityLabel="Off" onPress={flip} />
        <Checkbox checked="mixed" />
        <Checkbox checked disabled />
        <Checkbox checked="mixed" disabled />
        <Checkbox disabled />
      </Specimen>
      <Specimen title="SwitchListItem" layout="bleed">
        <SwitchListItem text="Tell me when the price of a liked item drops" value={isOn} onValueChange={setIsOn} />
        <ListDivider />
        <SwitchListItem text="News and tips" disabled />
      </Specimen>
    </>
  )
}
