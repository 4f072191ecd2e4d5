/*
 * Points single microservices at a PR build by storing a PR number under each service's header
 * name. Text goes to the store on every keystroke through ChipRow, with no commit on leaving the
 * field, and the header button clears the numbers together.
 */
import { clearAllMicroservicePRs, updateMicroservicePrNumber } from '@/core/debug/debugOperations'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { ListItem, Text } from '@/design'
import { DebugPage } from '../DebugPage'
import { ChipRow } from './ChipRow'
import { useClearAllButton } from './useClearAllButton'

export function DebugMicroservicesScreen() {
  const dispatch = useAppDispatch()
  // The selector returns the stored object itself, and the array is built outside it; a selector
  // that returned a new array would cause needless renders. Order follows the header name, which
  // may differ from the order of the titles on screen.
  const services = Object.entries(useAppSelector((state) => state.debug.microservices)).sort(([a], [b]) =>
    a.localeCompare(b),
  )
  // An empty string counts as unset, so deleting the last number by hand disables the button too.
  useClearAllButton(
    services.some(([, { prNumber }]) => prNumber),
    clearAllMicroservicePRs,
  )

  return (
    <DebugPage>
      <ListItem
        bodyContent={
          <Text typography="h3" color="primary">
            Please set your microservice PR
          </Text>
        }
      />
      {services.map(([headerName, { displayName, prNumber = '' }]) => (
        <ChipRow
          key={headerName}
          title={displayName}
          value={prNumber}
          selected={prNumber !== ''}
          onChangeText={(text) => dispatch(updateMicroservicePrNumber({ headerName, prNumber: text }))}
        />
      ))}
    </DebugPage>
  )
}
