/*
 * Shows the pictures of a user's sales milestone in a pager, with buttons to share or save the one
 * in view. The screen holds the page number and picks the picture for it, while `Pictures` derives
 * the page back from that picture and reports each change upwards. A failed load takes the whole
 * screen, a loaded but empty list gets a zero state, and any status other than loaded puts the
 * overlay on top of whatever is there.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useViewEvent } from '@/core/analytics/useViewEvent'
import { FORM_MAX_WIDTH, FormScreen } from '@/core/ui/FormScreen'
import { LoadFailure } from '@/core/ui/list/LoadFailure'
import { ItemDetailPhotoPager } from '@/core/ui/photos/ItemDetailPhotoPager'
import { ZoomablePhoto } from '@/core/ui/photos/ZoomablePhoto'
import {
  ListZeroState,
  LoadingStateOverlay,
  PaginationDots,
  PHONE_WIDTH_NUM_COLS,
  spacings,
  Text,
  TextButton,
  useGrids,
} from '@/design'
import sellingEmpty from '@/design/art/selling-empty.svg'
import { share_milestone_modal_view } from './milestoneEvents'
import { type MilestonePicture, useGeneratePreviewImages, usePictureActions } from './useMilestonePictures'

export function UserMilestoneShareScreen() {
  const { t } = useTranslation()
  const { status, pictures, retry } = useGeneratePreviewImages()
  const [page, setPage] = useState(0)
  useViewEvent(share_milestone_modal_view)

  if (status === 'failed') return <LoadFailure onRetry={retry} />
  // The page can point past the end when a later load brings fewer pictures. With `page` 2 and two
  // pictures, `pictures[2]` is undefined and the first one is shown. An empty list leaves `shown`
  // undefined, which leads to the zero state.
  const shown = pictures?.[page] ?? pictures?.[0]
  return (
    <>
      {pictures && shown && <Pictures pictures={pictures} shown={shown} onPageChange={setPage} />}
      {status === 'loaded' && !shown && (
        <ListZeroState art={sellingEmpty} headline={t('common:nothing-here')} body={t('user-milestone:no-sales')} />
      )}
      {status !== 'loaded' && <LoadingStateOverlay />}
    </>
  )
}

type Props = { pictures: MilestonePicture[]; shown: MilestonePicture; onPageChange: (page: number) => void }

function Pictures({ pictures, shown, onPageChange }: Props) {
  const { t } = useTranslation()
  // Bound to the picture in view, so the buttons follow the pager.
  const { share, save } = usePictureActions(shown)
  // One flag serves all pages. It locks the pager, so that a drag moves the enlarged picture and
  // doesn't turn the page, and only the current page is drawn zoomed.
  const [isZoomed, setIsZoomed] = useState(false)
  // The pictures are square. The side is the smaller of the phone grid's width and the form's
  // widest content, less one `xSmall` at either edge.
  const side = Math.min(useGrids().width(PHONE_WIDTH_NUM_COLS), FORM_MAX_WIDTH - 2 * spacings.xSmall)
  const size = { width: side, height: side }
  // Found from the picture and not passed down, so dots and counter are right after the fallback
  // to the first one too. `shown` is taken from this same array, so the index is never -1.
  const page = pictures.indexOf(shown)

  const buttons = (
    <>
      <TextButton kind="filledPrimary" title={t('common:share')} onPress={share} />
      <TextButton kind="text" title={t('user-milestone:save')} onPress={save} />
    </>
  )

  return (
    <FormScreen footer={buttons}>
      <Text typography="h2" accessibilityRole="header" style={styles.centered}>
        {t('user-milestone:headline')}
      </Text>
      <View style={[styles.viewer, { width: side }]}>
        <ItemDetailPhotoPager
          numPages={pictures.length}
          page={page}
          itemSize={size}
          loops={false}
          isLocked={isZoomed}
          renderPage={(index) => (
            <ZoomablePhoto
              uri={pictures[index]?.url ?? ''}
              label={pictures[index]?.altText}
              size={size}
              isZoomed={isZoomed && index === page}
              onZoomChange={setIsZoomed}
            />
          )}
          onPageChange={onPageChange}
        />
        <View style={styles.pages}>
          <PaginationDots
            type="gray"
            numPages={pictures.length}
            currentPage={page}
            setCurrentPage={(change) => onPageChange(change(page))}
          />
          <Text aria-hidden typography="p3" color="mediumGray" style={styles.counter}>
            {`${page + 1}/${pictures.length}`}
          </Text>
        </View>
      </View>
      <Text typography="p4" color="mediumGray" style={styles.centered}>
        {t('user-milestone:disclaimer')}
      </Text>
    </FormScreen>
  )
}

/**
 * The counter is positioned absolutely, so its width doesn't push the dots off centre.
 */
const styles = StyleSheet.create({
  centered: { textAlign: 'center' },
  viewer: { alignSelf: 'center', gap: spacings.xxSmall },
  pages: { alignItems: 'center', justifyContent: 'center' },
  counter: { position: 'absolute', end: 0 },
})
