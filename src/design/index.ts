// By name, not with a star: a star runs its module at the app's start, a name only at its first use.

export {
  ICON_BUTTON_LARGE_SIZE,
  ICON_BUTTON_REGULAR_SIZE,
  ICON_BUTTON_SMALL_SIZE,
  IconButton,
  type IconButtonProps,
  type IconButtonType,
} from './button/IconButton'
export {
  clipsRipple,
  highlightColors,
  PlatformPressable,
  type PlatformPressableProps,
} from './button/PlatformPressable'
export { Pressable } from './button/Pressable'
export { TextButton, type TextButtonProps, type TextButtonSize, useTextButtonHeight } from './button/TextButton'
export type { TextButtonKind } from './button/textButtonKinds'
export { ActionChip, type ActionChipDesign, type ActionChipProps, useActionChipHeight } from './chip/ActionChip'
export { BadgeCount, BadgeDot, WithBadge } from './chip/Badge'
export { LabelChip } from './chip/LabelChip'
export { useFullWidthImageStyle, useHorizontalMargin, useHorizontalPadding } from './chrome/contentStyles'
export { Headlines } from './chrome/Headlines'
export { NavigationCloseButton } from './chrome/NavigationCloseButton'
export { SuccessView } from './chrome/SuccessView'
export { TopAppBar, useTopBarHeight } from './chrome/TopAppBar'
export { CloseButton } from './control/CloseButton'
export { FloatingActionButton, useFloatingActionButtonHeight } from './control/FloatingActionButton'
export { PaginationDots } from './control/PaginationDots'
export { NUMBER_OF_TOTAL_STARS, StarRating } from './control/StarRating'
export { Switch } from './control/Switch'
export { Bubble } from './decoration/Bubble'
export { FadeReplace } from './decoration/FadeReplace'
export { TitledDivider } from './decoration/TitledDivider'
export { FieldNote } from './field/fieldParts'
export { HelpButton, holdsHelpButton } from './field/HelpButton'
export { LabeledTextInput, type LabeledTextInputProps } from './field/LabeledTextInput'
export { PasswordInput } from './field/PasswordInput'
export { PasswordStrength } from './field/PasswordStrength'
export { TextField, type TextFieldProps } from './field/TextField'
export { fromAPIButton, fromAPIColor, fromAPITypography } from './fromAPI'
export { type GlyphName, glyphs, type IconKind } from './icon/glyphs'
export { Icon, iconKinds } from './icon/Icon'
export { CircleImage } from './image/CircleImage'
export { Illustration } from './image/Illustration'
export { Image, type ImageProps } from './image/Image'
export { ProgressiveLoadingImage } from './image/ProgressiveLoadingImage'
export { spokenPicture } from './image/spokenPicture'
export { type ImageUrlTemplate, renditionUrl } from './image/urlTemplates'
export { FieldFrame, useInputRef } from './input/FieldFrame'
export { growsWithText } from './input/growsWithText'
export { keepsFieldFocused } from './input/keepsFieldFocused'
export { keyboardGoesOnDrag } from './input/keyboardGoesOnDrag'
export { SEARCH_BAR_OFFSET, SearchBar, type SearchBarHandle, type SearchBarProps } from './input/SearchBar'
export { TextInput, type TextInputHandle, type TextInputProps } from './input/TextInput'
export { useIsFloatingKeyboard } from './input/useIsFloatingKeyboard'
export { scrollsUnderFinger } from './layout/browser'
export { Frame, type FrameProps } from './layout/Frame'
export { FullBleedGrids, Grids, PHONE_WIDTH_NUM_COLS, READABLE_WIDTH } from './layout/grids'
export { PlatformKeyboardAvoidingView } from './layout/PlatformKeyboardAvoidingView'
export { ScreenDimensionsProviders } from './layout/ScreenDimensionsProviders'
export { SectionTitle, useSectionTitleHeight } from './layout/SectionTitle'
export { CarouselGutterSpacer, Spacer } from './layout/Spacer'
export {
  createStyleSheetWithGridsFactory,
  FullBleedGridsContext,
  GridsContext,
  useFullBleedGrids,
  useGrids,
  useStyleSheetWithGrids,
} from './layout/useGrids'
export {
  DIVIDER_BACKGROUND_COLOR,
  DIVIDER_REGULAR_HEIGHT,
  DIVIDER_THICK_HEIGHT,
  Divider,
  ListDivider,
} from './list/Divider'
export { ListItem } from './list/ListItem'
export { RefreshControl } from './list/RefreshControl'
export { Stack } from './list/Stack'
export { startSizes, TableCellText, TableCellWithImage, type TableCellWithImageProps } from './list/TableCellWithImage'
export { animateNextLayout, hasNativeDriver } from './motion'
export { Dialog, type DialogProps } from './overlay/Dialog'
export { DialogContent, type DialogContentProps, textProps } from './overlay/DialogContent'
export {
  type DialogButtonProps,
  DialogContext,
  type DialogOptions,
  DialogProvider,
  useDialog,
} from './overlay/DialogProvider'
export { Modal, type ModalHandle, type ModalProps } from './overlay/Modal'
export { OptionsMenu } from './popover/OptionsMenu'
export type { MenuOption } from './popover/PopupMenu'
export { PopoverMode, PopoverPlacement, Tooltip } from './popover/Tooltip'
export { Banner, ExpandableBanner } from './row/Banner'
export { DashedLine } from './row/DashedLine'
export { EmptyRow } from './row/EmptyRow'
export { ExpandableItem } from './row/ExpandableItem'
export { InfoListItem } from './row/InfoListItem'
export { Checkbox } from './selection/Checkbox'
export { Radio } from './selection/Radio'
export { SwitchListItem } from './selection/SwitchListItem'
export { ErrorScreenOverlay, type ErrorScreenOverlayProps } from './state/ErrorScreenOverlay'
export { ListZeroState } from './state/ListZeroState'
export { LoadingState } from './state/LoadingState'
export { LoadingStateOverlay, type LoadingStateOverlayKind } from './state/LoadingStateOverlay'
export { ZERO_STATE_TOP_SIZE, ZeroState, type ZeroStateProps } from './state/ZeroState'
export { testIDs } from './testIDs'
export { AttributedString, type AttributedStringProps, actionsFromLinks } from './text/AttributedString'
export { ErrorText, useAnnouncement } from './text/ErrorText'
export {
  FontScaleContext,
  maxFontSizeMultipliers,
  useIsAccessibilityFontScale,
  useManualFontScaling,
  usePixelRatioFontScale,
} from './text/fontScale'
export { Link } from './text/Link'
export { TaggedText } from './text/TaggedText'
export { Text, type TextLike, type TextProps, tokenStyle, toTextLike } from './text/Text'
export { useAppFonts } from './text/useAppFonts'
export { type ColorKey, colors, withOpacity } from './tokens/colors'
export { type SpacingKey, spacings } from './tokens/spacings'
export { type TypographyKey, typographies } from './tokens/typographies'
