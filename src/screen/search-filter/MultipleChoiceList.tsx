/*
 * Builds a list of checkboxes from named entries, led by a reset row that is marked as chosen
 * while no id is.
 */
import { ChoiceList } from './ChoiceList'

type Props = {
  resetLabel: string
  entries: { id: number; name: string }[]
  chosenIds: number[]
  onReset: () => void
  onToggle: (id: number) => void
}

/**
 * The key "reset" can't clash with an entry's, as those are numbers turned into strings.
 */
export function MultipleChoiceList({ resetLabel, entries, chosenIds, onReset, onToggle }: Props) {
  return (
    <ChoiceList
      choices={[
        { key: 'reset', label: resetLabel, mark: chosenIds.length === 0 ? 'chosen' : undefined, onPress: onReset },
        ...entries.map(({ id, name }) => ({
          key: String(id),
          label: name,
          isChecked: chosenIds.includes(id),
          onPress: () => onToggle(id),
        })),
      ]}
    />
  )
}
