import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useCompactNumberFormat } from '@/core/format/numberHooks'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useSearchValue } from '@/core/search/hooks/useSearchInstance'
import { BottomSheetContent } from '@/core/ui/sheet/BottomSheetContent'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { colors, Image, spacings, TaggedText, Text, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { useShareSheet } from './useShareSheet'

export function SocialShareBottomSheet() {
  const { t } = useTranslation()
  const params = useAppRouteParams('SocialShareBottomSheet')
  const { copyLink, showMoreOptions } = useShareSheet(params)

  return (
    <BottomSheetScreen title={t('common:share')} titleAlign="center" dynamicContentHeight>
      <BottomSheetContent style={styles.content}>
        {params.type === 'item' ? (
          <ItemSharePreview photo={params.itemPhoto} name={params.itemName} />
        ) : (
          <HashtagSharePreview summary={params.hashtagSummary} searchId={params.searchId} />
        )}
        <TextButton kind="filledGray" title={t('common:copy-link')} iconKind="link_24" onPress={copyLink} />
        <TextButton kind="textSubtle" title={t('common:more-options')} iconKind="more_24" onPress={showMoreOptions} />
      </BottomSheetContent>
    </BottomSheetScreen>
  )
}

function ItemSharePreview({ photo, name }: { photo?: string; name?: string }) {
  return (
    <View style={styles.item}>
      {photo && <Image source={{ uri: photo }} urlTemplate="thumbnail" style={styles.photo} />}
      <Text typography="h4" style={styles.name}>
        {name}
      </Text>
    </View>
  )
}

function HashtagSharePreview({ summary, searchId }: { summary: api.GetHashtagSummaryResponse; searchId: string }) {
  const { t } = useTranslation()
  const { toCompactForm } = useCompactNumberFormat()
  const items = toCompactForm(useSearchValue(searchId, (result) => result.numTotalResults) ?? 0)
  const followers = toCompactForm(summary.hashtagFollowersCount)
  return (
    <View style={styles.hashtag}>
      <Text typography="h2">{`#${summary.hashtagTitle}`}</Text>
      <TaggedText typography="p3" color="mediumGray" text={t('search:stats-text', { followers, items })} />
    </View>
  )
}

const styles = StyleSheet.create({
  content: { gap: spacings.tiny },
  item: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall, marginBottom: spacings.xSmall },
  photo: { width: 108, height: 108, borderRadius: 2 },
  name: { flex: 1 },
  hashtag: {
    gap: spacings.micro,
    padding: spacings.xSmall,
    marginBottom: spacings.xSmall,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.ultraLightGray,
  },
})
