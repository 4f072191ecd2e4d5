/*
 * Congratulates the user on a reached goal and offers the next step. The amount comes from the
 * params in the goals context, the wording from the count of completed goals in the store. Both
 * buttons that lead elsewhere go through leaveFor, which closes the goals modal before it opens
 * the new route; sharing stays on the screen.
 */
import { useTranslation } from 'react-i18next'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { openRoute } from '@/core/navigation/openRoute'
import { runAfterNavigation } from '@/core/navigation/runAfterNavigation'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import { useSystemShare } from '@/core/ui/useSystemShare'
import { TextButton } from '@/design'
import goalComplete from '@/design/art/goal-complete.svg'
import { GoalsPage } from './GoalsPage'
import { useGoalsContext } from './goalsContext'

export function GoalCompletionScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const share = useSystemShare()
  const formatCurrency = useFormatCurrency()
  const { args, close } = useGoalsContext()
  const userId = useAppSelector(selectCurrentUserID)
  // A count of 0 also reads as the first time, which covers a count that has not been raised yet.
  const isFirst = useAppSelector((state) => state.goal.goalsCompletedCount <= 1)
  // Only the 'complete' params carry an amount, so the mode check is needed for the type as well;
  // other modes show zero.
  const earned = formatCurrency(args?.mode === 'complete' ? args.earned : 0, { displayFractionDigits: 'never' })

  // The focus check drops a second tap once the screen is on its way out. The new route is handed
  // to runAfterNavigation, so that it doesn't compete with the closing of the modal.
  function leaveFor(open: () => void) {
    if (!navigation.isFocused()) return
    close()
    runAfterNavigation(open)
  }

  // A profile needs a user id; without one the general Profile route opens.
  const viewBadges = () => leaveFor(() => (userId ? openRoute('PublicProfileAbout', { userId }) : openRoute('Profile')))

  return (
    <GoalsPage
      art={goalComplete}
      title={t('goals:congrats')}
      body={t(isFirst ? 'goals:you-earned-body-first-time' : 'goals:you-earned-body-default', { earned })}
    >
      <TextButton
        kind="filledPrimary"
        title={t('goals:set-new-goal')}
        onPress={() => leaveFor(() => openRoute('Goals'))}
      />
      {isFirst ? (
        <TextButton kind="text" title={t('goals:view-badges')} onPress={viewBadges} />
      ) : (
        <TextButton kind="text" title={t('goals:share')} onPress={() => share({ message: t('goals:share-message') })} />
      )}
    </GoalsPage>
  )
}
