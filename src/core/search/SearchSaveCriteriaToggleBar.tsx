/*
 * Shows a switch that saves the given search or removes it from the saved ones. A flip goes
 * through the login, then through the busy guard, and then to the saved-search hook. The switch
 * itself has no state of its own: it shows whether the hook has a saved search for these criteria.
 */
import { useTranslation } from 'react-i18next'
import type { StyleProp, ViewStyle } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { useShowToastAndLogOnError } from '@/core/api/toastOnError'
import { colors, Icon, ListItem, maxFontSizeMultipliers, Switch, Text } from '@/design'
import type { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useSavedSearch } from './hooks/useSavedSearch'

type Props = { criteria: api.SearchCriteria; message?: string; style?: StyleProp<ViewStyle> }

/**
 * Limits how far the system font size enlarges the text, since a single line has no room to wrap.
 */
const oneLine = { numberOfLines: 1, maxFontSizeMultiplier: maxFontSizeMultipliers.small }

export function SearchSaveCriteriaToggleBar({ criteria, message, style }: Props) {
  const { t } = useTranslation()
  const { login } = useLogin()
  const { isBusy, run } = useBusyAction()
  const showToastAndLogOnError = useShowToastAndLogOnError()
  const { saved, save, remove } = useSavedSearch(criteria)

  // The work is handed to `login` as a callback, and `isOn` only chooses between saving and
  // removing. The switch's position follows `saved`, so a flip that leads to no change isn't shown
  // as one.
  function change(isOn: boolean) {
    const onError = showToastAndLogOnError()
    login(() => run(() => (isOn ? save(onError) : remove('search_result_toggle', onError))))
  }

  return (
    <ListItem
      style={style}
      startContent={<Icon kind="bookmark_24" color={colors.darkGray} />}
      bodyContent={
        <>
          <Text typography="h5" {...oneLine}>
            {t('search:save-this-search')}
          </Text>
          <Text typography="p3" color="mediumGray" {...oneLine}>
            {message ?? t('search:get-notified-new-item')}
          </Text>
        </>
      }
      endContent={
        <Switch
          value={!!saved}
          disabled={isBusy}
          accessibilityLabel={t(`search:a11y.save-search-toggle.${saved ? 'label-on' : 'label-off'}`)}
          accessibilityHint={t('search:a11y.save-search-toggle.hint')}
          onValueChange={change}
        />
      }
    />
  )
}
