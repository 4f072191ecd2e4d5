/*
 * Lets a developer override experiment variants on this device. The screen lists the flags in the
 * store by name, and each row works out which variant counts without an override, then turns the
 * text left in its chip into an update or a removal. The header button clears the overrides
 * together and is enabled while at least one exists.
 */
import {
  clearAllExperimentOverrides,
  removeExperimentOverride,
  updateExperimentOverride,
} from '@/core/experiments/experimentOperations'
import type { ExperimentFlag, ExperimentName } from '@/core/experiments/flags'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { ListItem, Text } from '@/design'
import { isBlank, isNumber } from '@/util/text'
import { DebugPage } from '../DebugPage'
import { ChipRow } from './ChipRow'
import { useClearAllButton } from './useClearAllButton'

export function DebugExperimentsScreen() {
  const flags = useAppSelector((state) => state.experiments.flags)
  // Object.keys returns a fresh array, so sorting in place does not touch the store.
  const names = (Object.keys(flags) as ExperimentName[]).sort((a, b) => a.localeCompare(b))
  // Compares with undefined so that overrides such as false, 0 or an empty string still count.
  useClearAllButton(
    names.some((name) => flags[name].overrideVariant !== undefined),
    clearAllExperimentOverrides,
  )

  return (
    <DebugPage>
      <ListItem
        bodyContent={
          <Text typography="p3" color="negative">
            Overriding an LD flag only changes the value on client, while API-side evaluations will continue to serve
            your original variant
          </Text>
        }
      />
      {names.map((name) => (
        <ExperimentRow key={name} name={name} flag={flags[name]} />
      ))}
    </DebugPage>
  )
}

function ExperimentRow({ name, flag }: { name: ExperimentName; flag: ExperimentFlag }) {
  const dispatch = useAppDispatch()
  // The variant in force without an override: the assigned one, or the fallback when none is
  // assigned. With fallback 1 and assigned 2 the base is 2; an override of 3 then makes the chip
  // show 3 as selected.
  const base = flag.assignedVariant ?? flag.fallbackVariant
  const shown = flag.overrideVariant ?? base

  // Runs when the field loses focus. With a base of 2, an empty field or "2" removes the override,
  // "5" stores the number 5 and "blue" stores the string. The comparison uses text because the
  // base may be of another type, and numeric input is converted so that the override is not stored
  // as a string.
  function commit(text: string) {
    if (isBlank(text) || text === String(base)) dispatch(removeExperimentOverride(name))
    else dispatch(updateExperimentOverride({ name, override: isNumber(text) ? Number(text) : text }))
  }

  return <ChipRow title={name} value={String(shown)} selected={shown !== base} onRemoveFocus={commit} />
}
