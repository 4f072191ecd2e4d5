/*
 * Takes the history record from the InstantPayHistoryDetail route params and renders it through
 * TransferDetails.
 */
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { TransferDetails } from './TransferDetails'

export function InstantPayDetailScreen() {
  return <TransferDetails history={useAppRouteParams('InstantPayHistoryDetail').history} />
}
