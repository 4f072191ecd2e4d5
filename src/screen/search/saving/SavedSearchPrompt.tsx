import { useIsFocused } from '@react-navigation/native'
import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useLogin } from '@/core/account/useLogin'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { addSavedSearch } from '@/core/search/operations/searchOperations'
import { setSavedSearchPromptAsViewed } from '@/core/search/operations/searchPreferences'
import { useSearchContext } from '@/core/search/searchContext'
import { makeSelectIsSavedCriteria } from '@/core/search/state/savedSearchSelectors'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { colors, Dialog, DialogContent, Frame, Icon, spacings, Text, TextButton } from '@/design'
import { api } from '@/schema/api'
import { useSavableCriteria } from '../hooks/useSavableCriteria'

const { SEARCH_DEEPLINK, SEARCH_PUSH } = api.TrackRequest.SearchType

/** Proposes saving a search, once on this phone. */
export function SavedSearchPrompt({ searchType }: { searchType: api.TrackRequest.SearchType }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { login } = useLogin()
  const showToastOnError = useShowToastOnError()
  const isFocused = useIsFocused()
  const criteria = useSavableCriteria()
  const hasResults = useSearchValue(useSearchContext().id, (result) => result.searchedVersion !== undefined)
  const isSaved = useMemoizedAppSelector(makeSelectIsSavedCriteria, (state, select) => select(state, { criteria }))
  const isDue = useAppSelector((state) => state.search.shouldShowSavedSearchPrompt) ?? false
  const wantsToSave = useRef(false)
  // Whoever has just removed this search needs no proposal to save it.
  const [hasBeenSaved, setHasBeenSaved] = useState(false)
  if (isSaved && !hasBeenSaved) setHasBeenSaved(true)
  if (!criteria || !hasResults || searchType === SEARCH_DEEPLINK || searchType === SEARCH_PUSH) return null

  const markViewed = () => void dispatch(setSavedSearchPromptAsViewed())

  function accept() {
    wantsToSave.current = true
    markViewed()
  }

  // Only once the dialog has gone: it would cover the sign-in.
  const saveIfWanted = () => {
    if (wantsToSave.current) login(() => dispatch(addSavedSearch({ criteria }), showToastOnError()))
    wantsToSave.current = false
  }

  return (
    <Dialog isVisible={isDue && isFocused && !hasBeenSaved} onCloseButtonPress={markViewed} onModalHide={saveIfWanted}>
      <DialogContent
        title={t('search:save-this-search')}
        bodyText={(textProps) => (
          <>
            <Frame color="lightGray" style={styles.keyword}>
              <Icon kind="search_24" color={colors.darkGray} />
              <Text typography="p2" numberOfLines={1} style={styles.words}>
                {criteria.keyword || t('search:no-keyword-specified')}
              </Text>
            </Frame>
            <Text {...textProps}>{t('search:let-you-know-new-item')}</Text>
          </>
        )}
        buttonOrientation="horizontal"
        primaryButton={<TextButton kind="filledPrimary" title={t('search:save-search')} onPress={accept} />}
        secondaryButton={<TextButton kind="filledGray" title={t('search:no-thanks')} onPress={markViewed} />}
      />
    </Dialog>
  )
}

const styles = StyleSheet.create({
  keyword: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    gap: spacings.tiny,
    padding: spacings.xxSmall,
    marginTop: spacings.micro,
    marginBottom: spacings.xSmall,
  },
  words: { flex: 1 },
})
