/*
 * Fills a selling tab that has no rows. A search without hits gets a plain notice naming what was
 * searched, while a tab that is empty of itself explains selling, links to the help center and
 * offers to create a listing. The tab kind picks the words for both cases from one table.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Illustration, ListZeroState, spacings, TaggedText, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import noResults from '@/design/art/no-results.svg'
import sellingEmpty from '@/design/art/selling-empty.svg'
import { api } from '@/schema/api'

const { Kind } = api.ProfileSellingTab

const LISTINGS = { word: 'selling:listings', headline: 'selling:listings-headline' } as const
/**
 * Looked up by kind without a fallback, so a new kind needs an entry here. The unknown kind
 * borrows the texts of the listings.
 */
const TEXTS = {
  [Kind.Kind_UNKNOWN]: LISTINGS,
  [Kind.Kind_LISTINGS]: LISTINGS,
  [Kind.Kind_IN_PROGRESS]: { word: 'selling:in-progress-sales', headline: 'selling:in-progress-headline' },
  [Kind.Kind_COMPLETED]: { word: 'selling:completed-sales', headline: 'selling:completed-headline' },
} as const

export function EmptySellingTab({
  tab,
  searchQueryPresent,
}: {
  tab: api.ProfileSellingTab.Kind
  searchQueryPresent: boolean
}) {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  const { word, headline } = TEXTS[tab]

  // Here `word` is translated first and then set into the headline: on the completed tab the text
  // of 'selling:completed-sales' becomes `sellItemType`. The tab's own `headline` is used only
  // without a search.
  if (searchQueryPresent) {
    return (
      <ListZeroState
        art={noResults}
        headline={t('selling:no-hits', { sellItemType: t(word) })}
        body={t('selling:no-hits-body')}
      />
    )
  }
  const links = { 'how-to-sell-item-link': () => helpCenter.openPath(HelpCenterUrlPaths.TOPICS.CREATE_A_LISTING) }
  return (
    <ZeroState
      top={<Illustration source={sellingEmpty} size={ZERO_STATE_TOP_SIZE} />}
      headline={t(headline)}
      body={({ textProps }) => <TaggedText {...textProps} text={t('selling:body')} links={links} />}
      ctaButtonProps={{ title: t('selling:cta'), onPress: () => navigation.navigate('ListingStack', { mode: 'new' }) }}
      style={styles.block}
    />
  )
}

const styles = StyleSheet.create({
  block: { alignSelf: 'center', paddingVertical: spacings.xLarge },
})
