import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useShowToastOnError } from '@/core/api/toastOnError'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppStore } from '@/core/store/hooks'
import { useAbortingDispatch } from '@/core/store/useAbortingDispatch'
import { Divider, Image, PlatformPressable, SectionTitle, spacings, TableCellWithImage, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { useBusyAction } from '@/util/useBusyAction'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { applyTavrineSimilarSku, selectTavrineSimilarSku } from '../operations/suggestionOperations'
import { selectForm } from '../state/listingSelectors'
import { updateMetadataValueId } from '../state/listingSlice'

type Props = { skus: api.SimilarSku[]; onPick: (sku: api.SimilarSku) => void; onListManually: () => void }

/** The products that the form's first photo may show. */
export function SimilarSkus({ skus, onPick, onListManually }: Props) {
  const { t } = useTranslation()
  return (
    <View>
      <SectionTitle title={t('listing:similar-products.title')} textProps={{ typography: 'h5' }} />
      {skus.map((sku) => (
        <PlatformPressable key={sku.skuId} onPress={() => onPick(sku)}>
          <TableCellWithImage
            start={<Image source={{ uri: sku.imageUri }} urlTemplate="thumbnail" style={styles.picture} />}
            title={sku.title}
            titleStyle="semibold"
            isTitleMultipleLines
            subtext={factsOf(sku)}
          />
        </PlatformPressable>
      ))}
      <TextButton
        kind="text"
        title={t('listing:similar-products.list-manually')}
        style={styles.manually}
        onPress={onListManually}
      />
      <Divider width="thick" />
    </View>
  )
}

const factsOf = ({ displayEntity }: api.SimilarSku) =>
  [...displayEntity]
    .sort((a, b) => a.order - b.order)
    .map(({ value }) => value)
    .join(' · ')

/** Fills the form from a product and returns to it. Leaving the screen calls the pick off. */
export function usePickSimilarSku() {
  const dispatch = useAppDispatch()
  const dispatchWhileOpen = useAbortingDispatch()
  const store = useAppStore()
  const navigation = useAppNavigation()
  const toForm = useHandleListingNavigation()
  const showToastOnError = useShowToastOnError()
  const { id } = useListingContext()
  const { isBusy, run } = useBusyAction()

  async function apply({ skuId, nodeId }: api.SimilarSku) {
    if (!navigation.isFocused()) return
    const details = await dispatchWhileOpen(selectTavrineSimilarSku({ id, skuId }), showToastOnError())
    if (!selectTavrineSimilarSku.fulfilled.match(details) || !navigation.isFocused()) return
    const applied = await dispatchWhileOpen(applyTavrineSimilarSku({ id, nodeId }), showToastOnError())
    if (!applyTavrineSimilarSku.fulfilled.match(applied)) return
    // A category that the seller chose by hand stays. If it is the product's too, the product also answers this
    // screen's question.
    if (selectForm(store.getState(), { id })?.sellItem.categoryId === details.payload.categoryId)
      dispatch(updateMetadataValueId({ id, metadataValueId: nodeId }))
    if (navigation.isFocused()) toForm.navigate('details')
  }

  return { isApplying: isBusy, pickSku: (sku: api.SimilarSku) => run(() => apply(sku)) }
}

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%', borderRadius: 2 },
  manually: { alignSelf: 'center', maxWidth: '100%', marginBottom: spacings.tiny },
})
