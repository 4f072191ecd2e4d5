/*
 * Fills the place of the result list when a search finds nothing, with an illustration and a hint
 * to try something else.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { Illustration, spacings, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import noResults from '@/design/art/no-results.svg'

export function EmptyResults() {
  const { t } = useTranslation()
  return (
    <ZeroState
      top={<Illustration source={noResults} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('search:try-something-else')}
      body={t('search:empty-search-description')}
      style={styles.block}
    />
  )
}

const styles = StyleSheet.create({
  block: { marginTop: 2 * spacings.large },
})
