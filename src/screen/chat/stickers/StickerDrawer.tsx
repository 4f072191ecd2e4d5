/*
 * Shows the sticker drawer: a row of packs above a grid of stickers. The two talk through the
 * stickers slice, where the row sets the pack or the recent stickers and the grid shows what the
 * slice then makes visible. Pressing a sticker only selects it there; nothing is sent from here.
 * The one direct link between them is the grid's ref, through which a press on a pack scrolls the
 * grid to its top.
 */
import { type Ref, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { getUserStickerPacks } from '@/core/api/endpoints/stickerPacks'
import { StickerImage } from '@/core/chat/StickerImage'
import { useHardwareBack } from '@/core/navigation/useHardwareBack'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { useRewardsCenter } from '@/core/web/webPageHooks'
import { colors, Icon, IconButton, PlatformPressable, spacings, TextButton, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { itemIdAsKey } from '@/util/lists'
import { chat_sticker_bar_rewards_portal, chat_sticker_drawer_rewards_portal } from '../chatEvents'
import {
  makeSelectVisibleStickers,
  updateSelectedSticker,
  updateSelectedStickerPack,
  updateShouldShowRecentStickers,
} from './stickersSlice'

const REWARDS_ANCHOR = '#stickers'
/**
 * Also the width of each pack, which makes the packs square.
 */
const PACK_ROW_HEIGHT = 45
/**
 * Counted in columns of the design grid, not in stickers. Both the number of stickers in a row and
 * the width of a cell follow from it, so the two always fit together.
 */
const GRID_COLUMNS_PER_STICKER = 3

export function StickerDrawer({ onClose }: { onClose: () => void }) {
  // Like the keyboard in whose place it stands.
  useHardwareBack(onClose)
  // Pressing the pack that is already shown leaves the list's key as it is, so the list isn't
  // mounted anew. Only the scroll through this ref takes it back to the top.
  const grid = useRef<FlatList<api.Sticker>>(null)
  return (
    <View style={styles.drawer}>
      <PackRow onPackPress={() => grid.current?.scrollToOffset({ offset: 0, animated: false })} />
      <StickerGrid ref={grid} />
    </View>
  )
}

/**
 * Lists the recent stickers first, if there are any, then the packs, then a button to the rewards
 * for those who can get more.
 */
function PackRow({ onPackPress }: { onPackPress: () => void }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const rewardsCenter = useRewardsCenter()
  const stickers = useAppSelector((state) => state.stickers)
  const canGetMore = useAppSelector((state) => state.experiments.canGetStickerRewards)
  const showsRecents = stickers.shouldShowRecentStickers

  // The grid has a button to the same place, but each tracks its own event, which tells the two
  // ways in apart.
  function getMore() {
    dispatch(chat_sticker_bar_rewards_portal.trackThunk())
    rewardsCenter.open(REWARDS_ANCHOR)
  }

  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.packRow}
      contentContainerStyle={styles.packs}
    >
      {stickers.recentStickers.length > 0 && (
        <>
          <PlatformPressable
            accessibilityLabel={t('chat:recent-stickers')}
            accessibilityState={{ selected: showsRecents }}
            style={styles.pack}
            onPress={() => dispatch(updateShouldShowRecentStickers({ shouldShow: true }))}
          >
            <View style={[styles.recents, showsRecents && styles.shownRecents]}>
              <Icon kind="clock_24" color={colors.darkGray} />
            </View>
          </PlatformPressable>
          <View style={styles.divider} />
        </>
      )}
      {stickers.stickerPacks.map((stickerPack) => {
        // The slice keeps its selected pack while the recent stickers are shown. Without the first
        // check the pack and the clock would both appear selected.
        const selected = !showsRecents && stickerPack.id === stickers.selectedStickerPack?.id
        return (
          <PlatformPressable
            key={stickerPack.id}
            accessibilityState={{ selected }}
            style={[styles.pack, !selected && styles.otherPack]}
            onPress={() => {
              // This also leaves the recent stickers, as the reducer resets their flag.
              dispatch(updateSelectedStickerPack({ stickerPack }))
              onPackPress()
            }}
          >
            <StickerImage uri={stickerPack.stickerBarImageURL} name={stickerPack.name} style={styles.packImage} />
          </PlatformPressable>
        )
      })}
      {canGetMore && (
        <View style={styles.pack}>
          <IconButton
            type={{ name: 'iconOnly' }}
            iconKind="plus_outline_24"
            iconColor={colors.darkGray}
            accessibilityLabel={t('chat:sticker-plus-icon-label')}
            onPress={getMore}
          />
        </View>
      )}
    </ScrollView>
  )
}

/**
 * The list's key is made of its columns and of what it shows. With 4 columns, pack 'p' gives '4 p'
 * and the recent stickers give '4 true', so switching between them mounts a new list.
 */
function StickerGrid({ ref }: { ref: Ref<FlatList<api.Sticker>> }) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const grids = useGrids()
  const { bottom } = useSafeAreaInsets()
  const rewardsCenter = useRewardsCenter()
  const stickers = useMemoizedAppSelector(makeSelectVisibleStickers)
  const packsStatus = useAppSelector((state) => state.stickers.packsStatus)
  const showsRecents = useAppSelector((state) => state.stickers.shouldShowRecentStickers)
  // Undefined as long as no pack has been selected; the tracked event then carries no pack.
  const stickerPackId = useAppSelector((state) => state.stickers.selectedStickerPack?.id)
  const canGetMore = useAppSelector((state) => state.experiments.canGetStickerRewards)
  const columns = grids.numItemsPerRow(GRID_COLUMNS_PER_STICKER)

  function getMore() {
    dispatch(chat_sticker_drawer_rewards_portal.trackThunk({ stickerPackId }))
    rewardsCenter.open(REWARDS_ANCHOR)
  }

  // An empty grid shows the loading or failed footer until the packs are loaded; after that, an
  // empty pack simply stays empty. The button for more stickers belongs to packs and is left out
  // under the recent ones. React Native refuses a `columnWrapperStyle` on a list with a single
  // column, hence the check on `columns`.
  return (
    <FlatList
      ref={ref}
      // Another pack begins at its top, and a list can't change its number of columns.
      key={`${columns} ${showsRecents || stickerPackId}`}
      data={stickers}
      numColumns={columns}
      keyExtractor={itemIdAsKey}
      renderItem={({ item }) => <StickerCell sticker={item} width={grids.width(GRID_COLUMNS_PER_STICKER)} />}
      ListEmptyComponent={
        packsStatus === 'loaded' ? undefined : (
          <NextPageFooter hasFailed={packsStatus === 'failed'} onRetry={() => dispatch(getUserStickerPacks())} />
        )
      }
      ListFooterComponent={
        canGetMore && !showsRecents ? (
          <TextButton kind="text" title={t('chat:sticker-see-more')} onPress={getMore} />
        ) : undefined
      }
      columnWrapperStyle={columns > 1 ? { gap: grids.gutter } : undefined}
      contentContainerStyle={[styles.grid, { paddingHorizontal: grids.margin, paddingBottom: bottom + spacings.tiny }]}
    />
  )
}

function StickerCell({ sticker, width }: { sticker: api.Sticker; width: number }) {
  const dispatch = useAppDispatch()
  // Selecting the comparison instead of the sticker gives each cell a plain boolean. When the
  // choice moves, only the cell that loses it and the one that gains it see a new value.
  const selected = useAppSelector((state) => state.stickers.selectedSticker?.id === sticker.id)
  return (
    <PlatformPressable
      accessibilityState={{ selected }}
      style={[styles.cell, { width }, selected && styles.chosenCell]}
      onPress={() => dispatch(updateSelectedSticker({ sticker }))}
    >
      <StickerImage uri={sticker.imageURL} name={sticker.name} style={styles.cellImage} />
    </PlatformPressable>
  )
}

/**
 * A horizontal ScrollView grows to fill its parent by default, so `packRow` turns growing and
 * shrinking off to keep its height. Each cell has a border from the start, transparent until it is
 * chosen; adding it only then would shift the image by a pixel.
 */
const styles = StyleSheet.create({
  drawer: { flex: 1, backgroundColor: colors.paperWhite },
  packRow: { flexGrow: 0, flexShrink: 0, height: PACK_ROW_HEIGHT, backgroundColor: colors.ultraLightGray },
  packs: { alignItems: 'center', paddingHorizontal: spacings.tiny },
  pack: { width: PACK_ROW_HEIGHT, height: PACK_ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  otherPack: { opacity: 0.5 },
  packImage: { width: spacings.medium },
  recents: { padding: spacings.micro, borderRadius: spacings.micro },
  shownRecents: { backgroundColor: colors.white },
  divider: { width: 1, height: spacings.standard, marginHorizontal: spacings.micro, backgroundColor: colors.lightGray },
  grid: { paddingTop: spacings.tiny, gap: spacings.tiny },
  cell: {
    padding: spacings.tiny,
    borderRadius: 2,
    borderTopWidth: 1,
    borderLeftWidth: 1,
    borderColor: colors.transparent,
  },
  chosenCell: { backgroundColor: colors.white, borderColor: '#AFB0B2' },
  cellImage: { width: '100%' },
})
