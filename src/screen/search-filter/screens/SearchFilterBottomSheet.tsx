/*
 * Hosts the whole search filter: one sheet with a nested stack of screens, one for each kind of
 * filter. Header, footer and loading state belong to the sheet, outside the stack, so the screens
 * reach them through the context, and the focus listener reports which screen is in front. On the
 * root screen the left button resets the filters; on the others it goes back within the stack. A
 * reset travels as a counter: the button raises it, the context passes it on, and an effect then
 * clears the criteria.
 */
import type { StackNavigationOptions } from '@react-navigation/stack'
import { type ReactElement, useEffect, useMemo, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { createStackNavigator } from '@/core/navigation/createStackNavigator'
import { screenTitle } from '@/core/navigation/screenTitle'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppRouteParams } from '@/core/navigation/useAppRoute'
import { searchActions } from '@/core/search/state/searchSlice'
import { useAppDispatch } from '@/core/store/hooks'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { BottomSheetScreenBackButton } from '@/core/ui/sheet/BottomSheetScreenBackButton'
import { spacings } from '@/design'
import { changeFilter } from '../operations/filterOperations'
import { SearchFilterFooter } from '../SearchFilterFooter'
import { SearchFilterContext } from '../searchFilterContext'
import { SearchFilterBottomSheetBrand } from './SearchFilterBottomSheetBrand'
import { SearchFilterBottomSheetCategory } from './SearchFilterBottomSheetCategory'
import { SearchFilterBottomSheetColor } from './SearchFilterBottomSheetColor'
import { SearchFilterBottomSheetCondition } from './SearchFilterBottomSheetCondition'
import { SearchFilterBottomSheetMeetup } from './SearchFilterBottomSheetMeetup'
import { SearchFilterBottomSheetRoot } from './SearchFilterBottomSheetRoot'
import { SearchFilterBottomSheetSize } from './SearchFilterBottomSheetSize'
import { SearchFilterBottomSheetSort } from './SearchFilterBottomSheetSort'

/**
 * Created once for the module; a navigator made during render would be a new component type each
 * time and remount its screens.
 */
const Stack = createStackNavigator()
/**
 * Names the first screen and is also what the focus listener compares with. Other screens navigate
 * here by the same name, so the strings must stay equal.
 */
const ROOT = 'SearchFilterBottomSheetRoot'
/**
 * The sheet draws its own header, so the stack's is switched off.
 */
const screenOptions: StackNavigationOptions = { headerShown: false }

export function SearchFilterBottomSheet() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const { searchId } = useAppRouteParams('SearchFilterBottomSheet')
  // Set by a screen through the context; while it is undefined the common filter footer is shown.
  const [footer, setFooter] = useState<ReactElement>()
  const [isLoading, setIsLoading] = useState(false)
  // The header stands outside the stack and follows the screen that was last focused there.
  const [subScreen, setSubScreen] = useState<{ name: string; goBack: () => void }>()
  // A counter and not a flag, so that a second reset is again a change and runs the effect below.
  // Zero means no reset has been asked for yet.
  const [resetCount, setResetCount] = useState(0)
  // Memoized because a footer or loading change renders this component again; a new object each
  // time would make all readers of the context render too. The state setters keep their identity
  // and need not be listed.
  const context = useMemo(
    () => ({ searchId, resetCount, setFooter, setIsLoading, close: () => navigation.goBack() }),
    [searchId, resetCount, navigation],
  )

  // A reset first replaces the price fields: a price that was just typed is written as they go, and then cleared too.
  useEffect(() => {
    // The guard keeps the filters from being cleared when the sheet opens. React runs the cleanups
    // of removed components before the new effects of the same commit, so a price written in a
    // cleanup is in the criteria before this dispatch.
    if (resetCount > 0) dispatch(changeFilter(searchId, searchActions.resetCriteriaFilters(searchId)))
  }, [dispatch, searchId, resetCount])

  return (
    <BottomSheetScreen
      title={screenTitle(subScreen?.name ?? 'SearchFilterBottomSheet')}
      leftButton={
        subScreen ? (
          <BottomSheetScreenBackButton onPress={() => subScreen.goBack()} />
        ) : (
          { title: t('common:reset'), size: 'small', onPress: () => setResetCount(resetCount + 1) }
        )
      }
      headerStyle={styles.header}
      footer={footer ?? <SearchFilterFooter />}
      isLoading={isLoading}
      expanded
      enableContentPanningGesture={false}
    >
      <SearchFilterContext value={context}>
        <Stack.Navigator
          screenOptions={screenOptions}
          screenListeners={({ route: { name }, navigation: { goBack } }) => ({
            // Keeps the goBack of the focused screen's own navigation, because the one at the top
            // of this component closes the whole sheet. Undefined on the root screen brings back
            // the sheet's title and the reset button.
            focus: () => setSubScreen(name === ROOT ? undefined : { name, goBack }),
          })}
        >
          <Stack.Screen name={ROOT} component={SearchFilterBottomSheetRoot} />
          <Stack.Screen name="SearchFilterBottomSheetSort" component={SearchFilterBottomSheetSort} />
          <Stack.Screen name="SearchFilterBottomSheetCategory" component={SearchFilterBottomSheetCategory} />
          <Stack.Screen name="SearchFilterBottomSheetBrand" component={SearchFilterBottomSheetBrand} />
          <Stack.Screen name="SearchFilterBottomSheetSize" component={SearchFilterBottomSheetSize} />
          <Stack.Screen name="SearchFilterBottomSheetCondition" component={SearchFilterBottomSheetCondition} />
          <Stack.Screen name="SearchFilterBottomSheetColor" component={SearchFilterBottomSheetColor} />
          <Stack.Screen name="SearchFilterBottomSheetMeetup" component={SearchFilterBottomSheetMeetup} />
        </Stack.Navigator>
      </SearchFilterContext>
    </BottomSheetScreen>
  )
}

const styles = StyleSheet.create({
  header: { marginBottom: spacings.xSmall },
})
