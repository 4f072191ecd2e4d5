/*
 * Introduces goals to a user who has none and leads to the form after login. If the running goal
 * turns out to exist, the screen replaces itself with the form, so going back doesn't return to
 * the introduction.
 */
import { StackActions, useIsFocused } from '@react-navigation/native'
import { useEffect } from 'react'
import { useTranslation } from 'react-i18next'
import { useLogin } from '@/core/account/useLogin'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { LoadableView } from '@/core/ui/list/LoadableView'
import { TextButton } from '@/design'
import savingsJar from '@/design/art/savings-jar.svg'
import { GoalsPage } from './GoalsPage'
import { useGoalsContext } from './goalsContext'

export function GoalsValueScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { login } = useLogin()
  const { running } = useGoalsContext()
  const isFocused = useIsFocused()

  // The Sell page may not have loaded: somebody who has a goal is no newcomer.
  useEffect(() => {
    // Waits for focus, so that a goal arriving while another screen is on top doesn't trigger the
    // replacement.
    if (running.data && isFocused) navigation.dispatch(StackActions.replace('GoalsCreation'))
  }, [running.data, isFocused, navigation])

  // Login may take a while and may bring a goal with it. The focus check then keeps the form from
  // being opened a second time.
  const begin = () => login(() => navigation.isFocused() && navigation.navigate('GoalsCreation'))

  return (
    <LoadableView loadable={running}>
      {(goal) =>
        !goal && (
          <GoalsPage art={savingsJar} title={t('goals:value.title')} body={t('goals:value.body')}>
            <TextButton kind="filledPrimary" title={t('goals:value.begin')} onPress={begin} />
          </GoalsPage>
        )
      }
    </LoadableView>
  )
}
