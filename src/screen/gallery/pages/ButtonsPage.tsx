/*
 * Lays out text and icon buttons in their kinds, sizes and disabled state. The specimens are
 * generated from the tables below, so a kind added there gets its full row of examples. The
 * remaining groups are written by hand, for glyph positions and the press highlight.
 */
import {
  colors,
  IconButton,
  type IconButtonType,
  ListItem,
  PlatformPressable,
  spacings,
  Text,
  TextButton,
  type TextButtonKind,
} from '@/design'
import { Specimen } from '../Specimen'

/**
 * Kinds shown on the page's own background. A kind belongs in this list or in `ON_DARK`, not both,
 * as the two are joined and the kind is used as the React key.
 */
const ON_LIGHT: TextButtonKind[] = ['filledPrimary', 'filledGray', 'outlinedPrimary', 'text', 'textSubtle']
/**
 * Membership here is what turns on the dark ground of a specimen.
 */
const ON_DARK: TextButtonKind[] = ['filledWhite', 'outlinedWhite', 'textPrimaryLight']
/**
 * The keys are only titles and React keys; the values go to the button. No size is set here,
 * because the examples spread a value and add `large` or `small` to it, and leave it out for the
 * default.
 */
const ICON_TYPES: Record<string, IconButtonType> = {
  iconOnly: { name: 'iconOnly' },
  filledGray: { name: 'withBackground', style: 'filledGray' },
  outline: { name: 'withBackground', style: 'outline' },
  filledDark: { name: 'withBackground', style: 'filledDark' },
}

export function ButtonsPage() {
  // `filledGray` is a key in both generated groups without a clash, since React compares keys
  // within one array. The share button has an empty title, so its accessibility label is the only
  // name a screen reader can get.
  return (
    <>
      {[...ON_LIGHT, ...ON_DARK].map((kind) => (
        <Specimen key={kind} title={kind} layout="row" isDark={ON_DARK.includes(kind)}>
          <TextButton kind={kind} title="Add to cart" />
          <TextButton kind={kind} title="Small" size="small" />
          <TextButton kind={kind} title="Disabled" size="small" disabled />
        </Specimen>
      ))}
      <Specimen title="With a glyph" layout="row">
        <TextButton kind="filledPrimary" title="List an item" iconKind="camera_24" />
        <TextButton kind="outlinedPrimary" title="" iconKind="share_16" accessibilityLabel="Share" />
        <TextButton kind="text" size="small" title="More" iconKind="down_16" iconPosition="end" iconSpacing="small" />
      </Specimen>
      {Object.entries(ICON_TYPES).map(([name, type]) => (
        <Specimen key={name} title={`IconButton, ${name}`} layout="row" style={{ gap: spacings.medium }}>
          <IconButton type={{ ...type, size: 'large' }} iconKind="like_24" accessibilityLabel="Like" />
          <IconButton type={type} iconKind="share_24" accessibilityLabel="Share" />
          <IconButton
            type={{ ...type, size: 'small' }}
            iconKind="plus_16"
            iconColor={colors.primary}
            accessibilityLabel="Add"
          />
          <IconButton type={type} iconKind="more_24" accessibilityLabel="More" disabled />
        </Specimen>
      ))}
      <Specimen title="PlatformPressable" layout="bleed">
        <PlatformPressable>
          <ListItem bodyContent={<Text typography="p2">Hold to see the highlight</Text>} />
        </PlatformPressable>
      </Specimen>
    </>
  )
}
