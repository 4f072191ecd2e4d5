import type { ReactElement } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useListingContext } from '@/core/listing/listingContext'
import { findByIds, makeSelectSizeGroupWithCategoryId } from '@/core/master/masterSelectors'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { colors, Icon, ListDivider } from '@/design'
import { itemIdAsKey } from '@/util/lists'
import { useHandleListingNavigation } from '../hooks/useHandleListingNavigation'
import { useListingForm, useListingViewEvent } from '../hooks/useListingForm'
import { sell_condition_list_tap, sell_condition_page_view, sell_size_page_view } from '../listingEvents'
import { updateColor, updateCondition, updateSize } from '../state/listingSlice'
import { Choice, ListingDetailEditLargeTitle } from './choiceParts'

export function ListingConditionSelectScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  const conditions = useAppSelector((state) => state.entity.masterSet.itemConditions)
  const selectedId = useListingForm((form) => form.sellItem.conditionId)
  useListingViewEvent(sell_condition_page_view)

  function pick(conditionId: number) {
    dispatch(updateCondition({ id, conditionId }))
    dispatch(sell_condition_list_tap.trackThunk(id))
    toForm.navigate('details')
  }

  return (
    <ChoiceList title={t('listing:condition-title')} choices={conditions}>
      {({ id, name, description }) => (
        <Choice name={name} description={description} isSelected={id === selectedId} onPress={() => pick(id)} />
      )}
    </ChoiceList>
  )
}

export function ListingSizeSelectScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  const { categoryId, sizeId: selectedId } = useListingForm((form) => form.sellItem)
  const group = useMemoizedAppSelector(makeSelectSizeGroupWithCategoryId, (state, select) =>
    select(state, { categoryId }),
  )
  const sizes = useAppSelector((state) => state.entity.masterSet.itemSizes)
  useListingViewEvent(sell_size_page_view)

  function pick(sizeId: number) {
    dispatch(updateSize({ id, sizeId }))
    toForm.navigate('details')
  }

  return (
    <ChoiceList title={t('listing:size-title')} choices={findByIds(sizes, group?.sizeIds ?? [])}>
      {({ id, name }) => <Choice name={name} isSelected={id === selectedId} onPress={() => pick(id)} />}
    </ChoiceList>
  )
}

export function ListingColorSelectScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const toForm = useHandleListingNavigation()
  const { id } = useListingContext()
  const itemColors = useAppSelector((state) => state.entity.masterSet.itemColors)
  const selectedId = useListingForm((form) => form.sellItem.colorId)
  const navigation = useAppNavigation()

  function pick(colorId: number) {
    // The second half of a double tap would clear what the first has chosen.
    if (!navigation.isFocused()) return
    const clears = colorId === selectedId
    dispatch(updateColor({ id, colorId: clears ? 0 : colorId }))
    if (!clears) toForm.navigate()
  }

  return (
    <ChoiceList title={t('listing:color-title')} choices={itemColors}>
      {({ id, name, hexCode }) => (
        <Choice
          name={name}
          isSelected={id === selectedId}
          start={<View style={[styles.swatch, { backgroundColor: hexCode }]} />}
          end={id === selectedId && <Icon kind="checkmark_24" color={colors.primary} />}
          onPress={() => pick(id)}
        />
      )}
    </ChoiceList>
  )
}

type Props<Entry> = { title: string; choices: Entry[]; children: (choice: Entry) => ReactElement }

function ChoiceList<Entry extends { id: number }>({ title, choices, children }: Props<Entry>) {
  return (
    <FlatList
      data={choices}
      keyExtractor={itemIdAsKey}
      renderItem={({ item }) => children(item)}
      initialNumToRender={20}
      ListHeaderComponent={<ListingDetailEditLargeTitle title={title} />}
      ItemSeparatorComponent={ListDivider}
      contentContainerStyle={{ paddingBottom: useSafeAreaInsets().bottom }}
    />
  )
}

const styles = StyleSheet.create({
  swatch: { width: 24, height: 24, borderRadius: 12, borderWidth: 1, borderColor: colors.ultraLightGray },
})
