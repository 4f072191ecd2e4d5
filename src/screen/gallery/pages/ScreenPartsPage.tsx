/*
 * Shows parts that normally frame a whole screen, such as a top bar, headlines and a success view,
 * inside the gallery page. The sample buttons share one handler that opens a dialog, so trying
 * them never leaves the page. Going back for real is handed to useDismissScreenLayout instead.
 */
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useDismissScreenLayout } from '@/core/ui/useDismissScreenLayout'
import { usePlatformSpecificDialog } from '@/core/ui/usePlatformSpecificDialog'
import {
  Headlines,
  Illustration,
  NavigationCloseButton,
  SuccessView,
  TextButton,
  TopAppBar,
  useFullWidthImageStyle,
} from '@/design'
import localStreet from '@/design/art/local-street.svg'
import orderPlaced from '@/design/art/order-placed.svg'
import { Specimen } from '../Specimen'

export function ScreenPartsPage() {
  const { showPlatformSpecificDialog } = usePlatformSpecificDialog()
  const onPress = () =>
    showPlatformSpecificDialog({
      title: 'This is a sample',
      bodyText: 'It shows as the system alert on iOS.',
      primaryButtonProps: { title: 'Got it' },
      showCloseButton: false,
    })
  // The nested call is a hook too, so this line must run on every render. goBack is passed on
  // detached from its navigation object.
  useDismissScreenLayout(useAppNavigation().goBack)
  // The ratio is 1.875. As a hook this belongs here and not down in the JSX.
  const fullWidth = useFullWidthImageStyle(375 / 200)

  // The bar gets a status bar height of 0 because it sits inside a specimen, not at the top of the
  // screen.
  return (
    <>
      <Specimen title="TopAppBar, Headlines" layout="bleed">
        <TopAppBar
          headerStatusBarHeight={0}
          start={<NavigationCloseButton onPress={onPress} />}
          title="Photos"
          end={<TextButton kind="text" title="Done" omitPadding onPress={onPress} />}
        />
        <Headlines title="Your drafts" />
      </Specimen>
      <Specimen title="useFullWidthImageStyle" layout="bleed">
        <Illustration source={localStreet} style={fullWidth} />
      </Specimen>
      <Specimen title="SuccessView" layout="bleed">
        <SuccessView
          top={<Illustration source={orderPlaced} size={120} />}
          headline="It's yours!"
          body="We told Ben to ship your coat. You'll hear from us when it's on its way."
          primaryButtonProps={{ title: 'View order', onPress }}
          secondaryButtonProps={{ title: 'Keep shopping', onPress }}
        />
      </Specimen>
    </>
  )
}
