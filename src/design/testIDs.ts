// An id is its path joined with dots. This file imports nothing, so that journeys can read it.

function entry<Id extends string | undefined, const Part extends string = never>(ID: Id, ...parts: Part[]) {
  // Each part becomes an object whose ID is the parent's ID, a dot and the part:
  // entry('navigation', 'backButton') gives { ID: 'navigation', backButton: { ID:
  // 'navigation.backButton' } }. When the ID is undefined the parts are still there, with
  // undefined IDs. A component can therefore read the id of its button without first checking
  // whether its caller gave a test id.
  const children = Object.fromEntries(parts.map((part) => [part, { ID: ID && `${ID}.${part}` }]))
  // Object.fromEntries loses the names of the parts, so the cast brings them back, and a
  // misspelled part fails to compile. The children are spread after ID, so a part must not itself
  // be called ID, or it would replace the entry's own.
  return { ID, ...(children as Record<Part, { ID: Id }>) }
}

/** Ids of one instance of a component; without the caller's id there are none. */
const perInstance =
  <const Part extends string = never>(name: string, ...parts: Part[]) =>
  (testID: string | undefined) =>
    entry(testID ? `components.${name}.${testID}` : undefined, ...parts)

/**
 * Two kinds of value stand here. What entry returns is read directly, while what perInstance
 * returns is a function to call with the caller's test id, so that copies of a component can be
 * told apart: ZeroState('orders').textButton.ID is 'components.ZeroState.orders.textButton'. Where
 * a screen has both parts and groups, as cameraScreen does, its entry is spread beside the groups.
 * A group's ID repeats the whole path by hand, so renaming a screen means changing the key, its
 * entry and each group below it.
 */
export const testIDs = {
  components: {
    AttributedString: perInstance('AttributedString', 'accessibilityContainer'),
    bottomSheet: entry('components.bottomSheet', 'backdrop', 'backButton', 'closeButton'),
    BottomSheetOptionsList: perInstance('BottomSheetOptionsList', 'option'),
    BrandSelector: perInstance('BrandSelector', 'brand'),
    BulkActions: perInstance('BulkActions', 'list', 'row'),
    BundleItemTableCell: perInstance('BundleItemTableCell'),
    Dialog: perInstance('Dialog', 'closeButton'),
    expandCollapsedItems: entry('components.expandCollapsedItems', 'expandButton'),
    GridItemListRow: perInstance('GridItemListRow', 'itemTile'),
    ItemImageWithDecoration: perInstance('ItemImageWithDecoration', 'itemDecorationRectangle'),
    ItemTile: perInstance('ItemTile', 'itemImageWithDecoration'),
    LabelChip: perInstance('LabelChip', 'title'),
    PriceBreakdownEntry: perInstance('PriceBreakdownEntry', 'title'),
    PriceBreakdownTable: perInstance('PriceBreakdownTable', 'entry'),
    searchBar: entry('components.searchBar', 'searchButton', 'textInput', 'clearButton'),
    SuccessView: perInstance('SuccessView', 'headline'),
    toast: entry('components.toast', 'body', 'closeButton'),
    WithBadge: perInstance('WithBadge', 'badgeDot', 'badgeCount'),
    ZeroState: perInstance('ZeroState', 'textButton'),
  },
  cameraScreen: {
    ...entry('cameraScreen', 'libraryButton'),
    photoEditor: entry('cameraScreen.photoEditor', 'cropCorner'),
    photoLibrary: entry('cameraScreen.photoLibrary', 'photoTile', 'doneButton', 'deselectAllButton'),
    photoPreview: entry('cameraScreen.photoPreview', 'editButton', 'retakeButton', 'usePhotoButton'),
  },
  chatScreen: entry(
    'chatScreen',
    'messageList',
    'message',
    'pendingOffer',
    'offerToLikers',
    'offerAmount',
    'acceptOfferButton',
    'balloonText',
    'balloonPrice',
    'checkOrderStatusButton',
  ),
  conversationsScreen: entry('conversationsScreen', 'conversationItem'),
  inboxScreen: entry('inboxScreen', 'notificationsTab', 'messagesTab', 'conversationsTab'),
  itemDetailScreen: {
    ...entry(
      'itemDetailScreen',
      'itemDetailPhotoGallery',
      'localShippingTitle',
      'list',
      'grid',
      'bottomBar',
      'statusBanner',
      'viewCartButton',
      'optionsIconButton',
    ),
    peopleWhoLikedYourItemBottomeSheet: entry('itemDetailScreen.peopleWhoLikedYourItemBottomeSheet', 'liker'),
  },
  listingPriceEditScreen: entry('listingPriceEditScreen', 'slider'),
  loginScreen: entry('loginScreen', 'emailField', 'passwordField', 'loginButton'),
  messagesScreen: entry('messagesScreen', 'messageItem', 'messageStatusChip'),
  notificationsScreen: entry('notificationsScreen', 'notificationItem'),
  phoneVerificationScreen: entry('phoneVerificationScreen', 'phoneNumberInput', 'nextButton', 'mfaWarningDialog'),
  shippingClassSelectScreen: entry(
    'shippingClassSelectScreen',
    'uspsShippingClass',
    'upsGroundSelectShipping',
    'fedExShippingClass',
  ),
  signInTopScreen: entry('signInTopScreen', 'scrollView', 'signUpWithEmailSmsButton', 'loginButton'),
  smsMFAConsentScreen: entry('smsMFAConsentScreen', 'sendCodeButton'),
  smsVerificationScreen: entry('smsVerificationScreen', 'successDialog'),
  swipeBetweenListingsScreen: entry('swipeBetweenListingsScreen', 'gotItButton'),
  navigation: entry('navigation', 'headerTitle', 'backButton', 'closeButton'),
}
