// One import a glyph: the package's main file would bring the whole set into the bundle.
import { __iconData as armchair } from 'lucide-react-native/icons/armchair'
import { __iconData as arrowUpDown } from 'lucide-react-native/icons/arrow-up-down'
import { __iconData as badgeCheck } from 'lucide-react-native/icons/badge-check'
import { __iconData as banknote } from 'lucide-react-native/icons/banknote'
import { __iconData as bell } from 'lucide-react-native/icons/bell'
import { __iconData as bellOff } from 'lucide-react-native/icons/bell-off'
import { __iconData as bookmark } from 'lucide-react-native/icons/bookmark'
import { __iconData as bookmarkPlus } from 'lucide-react-native/icons/bookmark-plus'
import { __iconData as calendar } from 'lucide-react-native/icons/calendar'
import { __iconData as camera } from 'lucide-react-native/icons/camera'
import { __iconData as check } from 'lucide-react-native/icons/check'
import { __iconData as chevronDown } from 'lucide-react-native/icons/chevron-down'
import { __iconData as chevronLeft } from 'lucide-react-native/icons/chevron-left'
import { __iconData as chevronRight } from 'lucide-react-native/icons/chevron-right'
import { __iconData as chevronUp } from 'lucide-react-native/icons/chevron-up'
import { __iconData as circleCheck } from 'lucide-react-native/icons/circle-check'
import { __iconData as circlePlus } from 'lucide-react-native/icons/circle-plus'
import { __iconData as circleQuestionMark } from 'lucide-react-native/icons/circle-question-mark'
import { __iconData as circleX } from 'lucide-react-native/icons/circle-x'
import { __iconData as clock } from 'lucide-react-native/icons/clock'
import { __iconData as crop } from 'lucide-react-native/icons/crop'
import { __iconData as dot } from 'lucide-react-native/icons/dot'
import { __iconData as ellipsis } from 'lucide-react-native/icons/ellipsis'
import { __iconData as eye } from 'lucide-react-native/icons/eye'
import { __iconData as eyeOff } from 'lucide-react-native/icons/eye-off'
import { __iconData as smile } from 'lucide-react-native/icons/face-slightly-smiling'
import { __iconData as flag } from 'lucide-react-native/icons/flag'
import { __iconData as gem } from 'lucide-react-native/icons/gem'
import { __iconData as gift } from 'lucide-react-native/icons/gift'
import { __iconData as heart } from 'lucide-react-native/icons/heart'
import { __iconData as house } from 'lucide-react-native/icons/house'
import { __iconData as images } from 'lucide-react-native/icons/images'
import { __iconData as keyboard } from 'lucide-react-native/icons/keyboard'
import { __iconData as link } from 'lucide-react-native/icons/link'
import { __iconData as lock } from 'lucide-react-native/icons/lock'
import { __iconData as mail } from 'lucide-react-native/icons/mail'
import { __iconData as mapPin } from 'lucide-react-native/icons/map-pin'
import { __iconData as messageCircle } from 'lucide-react-native/icons/message-circle'
import { __iconData as messageCirclePlus } from 'lucide-react-native/icons/message-circle-plus'
import { __iconData as messageCircleQuestionMark } from 'lucide-react-native/icons/message-circle-question-mark'
import { __iconData as minus } from 'lucide-react-native/icons/minus'
import { __iconData as pencil } from 'lucide-react-native/icons/pencil'
import { __iconData as pin } from 'lucide-react-native/icons/pin'
import { __iconData as plus } from 'lucide-react-native/icons/plus'
import { __iconData as rotateCcw } from 'lucide-react-native/icons/rotate-ccw'
import { __iconData as rotateCw } from 'lucide-react-native/icons/rotate-cw'
import { __iconData as rotateCwSquare } from 'lucide-react-native/icons/rotate-cw-square'
import { __iconData as search } from 'lucide-react-native/icons/search'
import { __iconData as sendHorizontal } from 'lucide-react-native/icons/send-horizontal'
import { __iconData as share } from 'lucide-react-native/icons/share'
import { __iconData as shieldCheck } from 'lucide-react-native/icons/shield-check'
import { __iconData as shoppingCart } from 'lucide-react-native/icons/shopping-cart'
import { __iconData as slidersHorizontal } from 'lucide-react-native/icons/sliders-horizontal'
import { __iconData as square } from 'lucide-react-native/icons/square'
import { __iconData as star } from 'lucide-react-native/icons/star'
import { __iconData as starHalf } from 'lucide-react-native/icons/star-half'
import { __iconData as switchCamera } from 'lucide-react-native/icons/switch-camera'
import { __iconData as tag } from 'lucide-react-native/icons/tag'
import { __iconData as target } from 'lucide-react-native/icons/target'
import { __iconData as triangleAlert } from 'lucide-react-native/icons/triangle-exclamation-point'
import { __iconData as truck } from 'lucide-react-native/icons/truck'
import { __iconData as user } from 'lucide-react-native/icons/user'
import { __iconData as wallet } from 'lucide-react-native/icons/wallet'
import { __iconData as x } from 'lucide-react-native/icons/x'
import { __iconData as zap } from 'lucide-react-native/icons/zap'
import { __iconData as zapOff } from 'lucide-react-native/icons/zap-off'
import { colors } from '../tokens/colors'
import { badge, outlined, solid } from './drawings'

/**
 * A small letter A for the lower right corner of the grid, drawn over the flash bolt. Its legs run
 * from (17, 23) up to (20, 16) and down to (23, 23), and the bar crosses at height 21 from 18.2 to
 * 21.8, just inside them. Its own `strokeWidth` replaces the one `Icon` sets for the whole
 * drawing, so the letter stays thinner than the bolt at both sizes. Half of 1.4 is 0.7, so the
 * stroke reaches 23.7 and isn't cut off at the edge of 24. It sets no color and takes the icon's.
 */
const smallA = { tag: 'path', attributes: { d: 'M17 23l3-7 3 7M18.2 21h3.6', strokeWidth: 1.4 } }
/**
 * Used alone for the empty star and as the bottom layer of the half star. Fill and stroke are both
 * a fixed gray, so the `color` given to `Icon` doesn't change it. It has to be declared above
 * `glyphs`, which reads it while the module loads.
 */
const emptyStar = solid(star, colors.lightGray)

/**
 * Maps a name to its shapes in paint order, where a later shape covers an earlier one: `star_half`
 * lays its colored half over the gray star, and would be hidden the other way round. `badge` moves
 * the filled shape to the bottom for the same reason; `home_filled` picks the shape at index 1 for
 * that, and paints the other one white. Shapes without a fixed color follow the `color` of `Icon`.
 * In `verification_badge` that goes for the mark alone, as its fill is the primary color. `Icon`
 * builds its drawings from this table once, at load.
 */
export const glyphs = {
  balance: outlined(wallet),
  bookmark: outlined(bookmark),
  bookmark_filled: solid(bookmark),
  bookmark_plus: outlined(bookmarkPlus),
  calendar: outlined(calendar),
  camera: outlined(camera),
  cart: outlined(shoppingCart),
  chair: outlined(armchair),
  checkmark: outlined(check),
  checkmark_filled: badge(circleCheck),
  checkmark_outline: outlined(circleCheck),
  clock: outlined(clock),
  close: outlined(x),
  close_filled: badge(circleX),
  close_outline: outlined(circleX),
  comment: outlined(messageCircle),
  comment_filled: solid(messageCircle),
  comment_plus: outlined(messageCirclePlus),
  default_camera_capture: outlined(camera),
  default_camera_crop: outlined(square),
  default_camera_crop_inverted: solid(square),
  default_camera_done: outlined(check),
  default_camera_edit: outlined(crop),
  default_camera_flash_auto: [...outlined(zap), smallA],
  default_camera_flash_off: outlined(zapOff),
  default_camera_flash_on: solid(zap),
  default_camera_flip: outlined(switchCamera),
  default_camera_library: outlined(images),
  default_camera_retake: outlined(rotateCcw),
  default_camera_rotate: outlined(rotateCwSquare),
  dotSpacer: outlined(dot),
  down: outlined(chevronDown),
  edit: outlined(pencil),
  email_outline: outlined(mail),
  filter: outlined(slidersHorizontal),
  flag: outlined(flag),
  gift: outlined(gift),
  goals: outlined(target),
  help_filled: badge(circleQuestionMark),
  help_outline: outlined(circleQuestionMark),
  hide: outlined(eyeOff),
  home: outlined(house),
  home_filled: badge(house, { shapeIndex: 1, markFill: colors.white }),
  inquiry: outlined(messageCircleQuestionMark),
  keyboard: outlined(keyboard),
  left: outlined(chevronLeft),
  like: outlined(heart),
  like_filled: solid(heart),
  link: outlined(link),
  location: outlined(mapPin),
  lock: outlined(lock),
  lux: outlined(gem),
  minus: outlined(minus),
  money_bill: outlined(banknote),
  more: outlined(ellipsis),
  notifications_off: outlined(bellOff),
  notifications_on: outlined(bell),
  pin: outlined(pin),
  plus: outlined(plus),
  plus_filled: badge(circlePlus),
  plus_outline: outlined(circlePlus),
  profile: outlined(user),
  profile_filled: solid(user),
  reload: outlined(rotateCw),
  right: outlined(chevronRight),
  search: outlined(search),
  send: outlined(sendHorizontal),
  share: outlined(share),
  sort: outlined(arrowUpDown),
  star_empty: emptyStar,
  star_full: solid(star, colors.primary),
  star_half: [...emptyStar, ...solid(starHalf, colors.primary)],
  sticker: outlined(smile),
  tab_sell_active: badge(circlePlus, { fill: colors.primary }),
  tab_sell_default: outlined(circlePlus),
  tag: outlined(tag),
  truck_lg: outlined(truck),
  up: outlined(chevronUp),
  verification_badge: badge(badgeCheck, { fill: colors.primary, mark: 'currentColor' }),
  verification_outline: outlined(shieldCheck),
  view: outlined(eye),
  warning_filled: badge(triangleAlert),
  warning_outline: outlined(triangleAlert),
}

/**
 * Taken from the table, so a new entry can be used as an icon kind at once, and a removed one
 * becomes a type error where it is still used. This works because `glyphs` has no type annotation;
 * one such as `Record<string, ...>` would widen the names to any string. An entry called `like`
 * yields the kinds `like`, `like_16` and `like_24`. Avoid ending a new name in `_16` or `_24`:
 * `Icon` reads the size from the end of the kind, so a bare name with `_16` would be drawn at 16.
 */
export type GlyphName = keyof typeof glyphs

/** A glyph's name and its size; without a size it is 24. */
export type IconKind = GlyphName | `${GlyphName}_${16 | 24}`
