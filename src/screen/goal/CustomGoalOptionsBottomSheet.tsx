/*
 * Lists the goal types and stores the one chosen. An ordinary type closes the sheet, while the
 * custom type goes on to CustomGoalBottomSheet for a description. The selection lives in the goal
 * slice, where the sheets write it.
 */
import { StackActions } from '@react-navigation/native'
import { useTranslation } from 'react-i18next'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { RadioRow } from '@/core/ui/RadioRow'
import { BottomSheetFlatList } from '@/core/ui/sheet/BottomSheetFlatList'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { ListDivider, Text } from '@/design'
import { isGoalTypeCustom, setSelectedGoalDescription, setSelectedGoalTypeId } from './goalSlice'

export function CustomGoalOptionsBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { menuOptions } = useAppRouteParams('CustomGoalOptionsBottomSheet')
  const { selectedGoalTypeId, selectedGoalDescription = '', preset } = useAppSelector((state) => state.goal)

  function choose(goalTypeId: number) {
    dispatch(setSelectedGoalTypeId({ goalTypeId }))
    // With type 6 the earlier description goes along as the starting text. Any other type clears
    // it, so that words written for a custom goal don't stay with a preset one.
    if (isGoalTypeCustom(goalTypeId)) {
      // An empty hint falls back to the translated example too, which ?? would not do.
      const placeholder = preset.data?.descriptionHint || t('goals:start-a-business')
      // Replacing this sheet means that going back from the text sheet skips the list and lands on
      // the screen below.
      navigation.dispatch(
        StackActions.replace('CustomGoalBottomSheet', { initialDescription: selectedGoalDescription, placeholder }),
      )
    } else {
      navigation.goBack()
      dispatch(setSelectedGoalDescription({ goalDescription: '' }))
    }
  }

  // The options don't change when one is chosen, so extraData is what tells the list to draw its
  // rows again.
  return (
    <BottomSheetScreen title={t('goals:select-goal')} dynamicContentHeight>
      <BottomSheetFlatList<(typeof menuOptions)[number]>
        data={menuOptions}
        extraData={selectedGoalTypeId}
        keyExtractor={({ value }) => String(value)}
        ItemSeparatorComponent={ListDivider}
        renderItem={({ item: { value, label } }) => (
          <RadioRow isSelected={value === selectedGoalTypeId} onPress={() => choose(value)}>
            <Text typography="p1">{label}</Text>
          </RadioRow>
        )}
      />
    </BottomSheetScreen>
  )
}
