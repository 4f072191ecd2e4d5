import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useFormatCurrency } from '@/core/format/numberHooks'
import { useAppSelector } from '@/core/store/hooks'
import { faceOf } from '@/core/store/pagedList'
import { BulkActions } from '@/core/ui/bulk/BulkActions'
import { FormScreen, fullWidthForm } from '@/core/ui/FormScreen'
import { LoadFailure } from '@/core/ui/list/LoadFailure'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import {
  colors,
  Divider,
  Illustration,
  Image,
  ListDivider,
  ListItem,
  LoadingStateOverlay,
  PlatformPressable,
  spacings,
  TaggedText,
  Text,
  TextButton,
  useHorizontalPadding,
} from '@/design'
import bagArt from '@/design/art/buying-empty.svg'
import doorArt from '@/design/art/delivery-to-door.svg'
import chairArt from '@/design/art/example-chair.svg'
import dutchOvenArt from '@/design/art/example-dutch-oven.svg'
import strollerArt from '@/design/art/example-stroller.svg'
import { useEligibleItems } from './useEligibleItems'

const EMPTY_STATE_EXAMPLE_ITEMS = [
  { image: chairArt, name: 'chair', standardPrice: 3123 },
  { image: dutchOvenArt, name: 'dutch-oven', standardPrice: 2019 },
  { image: strollerArt, name: 'stroller', standardPrice: 4052 },
] as const
const EXAMPLE_LOCAL_PRICE = 1099
const PICTURE_SIZE = 64

export function LocalEligibleItemsListScreen() {
  const { t } = useTranslation()
  const { list, totalSavings, selection, setSelection, isBusy, apply, startListing } = useEligibleItems()
  const face = faceOf(list)

  if (face === 'loading') return <LoadingStateOverlay />
  if (face === 'failed') return <LoadFailure onRetry={list.refresh} />
  if (face === 'empty') {
    const footer = <TextButton kind="filledPrimary" title={t('local-assistant:list-an-item')} onPress={startListing} />
    return (
      <FormScreen contentStyle={fullWidthForm} footer={footer}>
        <Header totalSavings={0} hasItems={false} />
        {EMPTY_STATE_EXAMPLE_ITEMS.map((example) => (
          <EmptyStateItem key={example.name} {...example} onPress={startListing} />
        ))}
      </FormScreen>
    )
  }

  const { nextPageStatus, loadMore } = list
  return (
    <>
      <BulkActions
        isEditing
        items={list.rows}
        keyForItem={({ itemId }) => itemId}
        renderBodyContent={({ itemId }) => <EligibleItem itemId={itemId} />}
        selectedItemIDs={selection}
        setSelectedItemIDs={setSelection}
        ListHeaderComponent={<Header totalSavings={totalSavings} hasItems />}
        ListFooterComponent={
          nextPageStatus === 'idle' ? undefined : (
            <NextPageFooter hasFailed={nextPageStatus === 'failed'} onRetry={loadMore} />
          )
        }
        onEndReached={nextPageStatus === 'idle' ? loadMore : undefined}
      />
      <ApplyBar count={selection.size} onPress={apply} />
      {isBusy && <LoadingStateOverlay />}
    </>
  )
}

function ApplyBar({ count, onPress }: { count: number; onPress: () => void }) {
  const { t } = useTranslation()
  const paddingBottom = useSafeAreaInsets().bottom + spacings.tiny
  return (
    <View>
      <Divider />
      <TextButton
        kind="filledPrimary"
        title={count > 0 ? t('local-assistant:apply-count', { count }) : t('local-assistant:apply')}
        disabled={count === 0}
        style={[{ paddingTop: spacings.tiny, paddingBottom }, useHorizontalPadding()]}
        onPress={onPress}
      />
    </View>
  )
}

function Header({ totalSavings, hasItems }: { totalSavings: number; hasItems: boolean }) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const helpCenter = useHelpCenter()
  const padding = useHorizontalPadding()
  return (
    <View>
      <View style={[styles.row, styles.banner, padding]}>
        <View style={styles.texts}>
          <Text typography="h3" color="primaryDark">
            {t('local-assistant:banner-title')}
          </Text>
          <Text typography="p3" color="primaryDark">
            {totalSavings > 0
              ? t('local-assistant:banner-savings', { savings: formatCurrency(totalSavings) })
              : t('local-assistant:banner-subtitle')}
          </Text>
        </View>
        <Illustration source={doorArt} size={88} />
      </View>
      <View style={[styles.row, styles.introduction, padding]}>
        <Illustration source={bagArt} size={PICTURE_SIZE} />
        <View style={styles.texts}>
          <Text typography="h5" accessibilityRole="header">
            {t(hasItems ? 'local-assistant:choose' : 'local-assistant:nothing-eligible')}
          </Text>
          <TaggedText
            typography="p3"
            color="mediumGray"
            text={t(hasItems ? 'local-assistant:how-it-works' : 'local-assistant:examples')}
            links={{ link: () => helpCenter.openPath(HelpCenterUrlPaths.TOPICS.LOCAL_ASSISTANT) }}
          />
        </View>
      </View>
      <ListDivider />
    </View>
  )
}

function EligibleItem({ itemId }: { itemId: string }) {
  const item = useAppSelector((state) => state.entity.items[itemId])
  if (!item) return null
  return (
    <View style={[styles.row, styles.item]}>
      <Image source={{ uri: item.photoUrl }} urlTemplate="thumbnail" style={styles.photo} />
      <Text typography="p2" numberOfLines={2} style={styles.texts}>
        {item.name}
      </Text>
    </View>
  )
}

type ExampleProps = (typeof EMPTY_STATE_EXAMPLE_ITEMS)[number] & { onPress: () => void }

function EmptyStateItem({ image, name, standardPrice, onPress }: ExampleProps) {
  const { t } = useTranslation()
  const formatCurrency = useFormatCurrency()
  const body = (
    <View style={[styles.row, styles.item]}>
      <Illustration source={image} size={PICTURE_SIZE} />
      <View style={styles.texts}>
        <Text typography="p3">{t(`local-assistant:${name}`)}</Text>
        <Text typography="h5">
          {t('local-assistant:vendaro-local-with-price', { price: formatCurrency(EXAMPLE_LOCAL_PRICE) })}
        </Text>
        <Text typography="p3" color="mediumGray">
          {t('local-assistant:standard-shipping-with-price', { price: formatCurrency(standardPrice) })}
        </Text>
      </View>
    </View>
  )
  return (
    <PlatformPressable onPress={onPress}>
      <ListItem bodyContent={body} />
      <ListDivider />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  texts: { flex: 1, gap: spacings.nano },
  banner: { paddingVertical: spacings.xxSmall, backgroundColor: colors.primaryHighlight },
  introduction: { paddingVertical: spacings.xSmall },
  // A list item's own padding is meant for a line of text.
  item: { marginVertical: -spacings.tiny },
  photo: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 2 },
})
