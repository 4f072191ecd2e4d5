/*
 * Lays out a card with texts, optional content around them and, depending on the props, a close or
 * an expand button. Both exported components hand their props to BannerContainer, which draws the
 * card and leaves the texts to BannerTexts. The expandable one also keeps the open state, and
 * passes in its button and, while open, the extra content as children.
 */
import { type ReactNode, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { IconButton } from '../button/IconButton'
import { PlatformPressable } from '../button/PlatformPressable'
import { useGrids } from '../layout/useGrids'
import { animateNextLayout } from '../motion'
import { maxFontSizeMultipliers } from '../text/fontScale'
import { type TextLike, toTextLike } from '../text/Text'
import { type ColorKey, colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

type CardProps = {
  title?: TextLike
  titleStart?: ReactNode
  body: TextLike
  start?: ReactNode
  end?: ReactNode
  bottom?: ReactNode
  backgroundColor?: ColorKey
  testID?: string
}
type BannerProps = CardProps & { onPress?: () => void; onClose?: () => void }
type ExpandableBannerProps = CardProps & { expandedItems?: ReactNode; onExpand?: () => void }
/**
 * The button stands in the row, after end; children stand below the row, outside its press area.
 */
type ContainerProps = BannerProps & { button?: ReactNode; children?: ReactNode }

const SMALL_BUTTON = { name: 'iconOnly', size: 'small' } as const

export function Banner(props: BannerProps) {
  return <BannerContainer {...props} />
}

export function ExpandableBanner({ expandedItems, onExpand, ...cardProps }: ExpandableBannerProps) {
  const { t } = useTranslation()
  const [isOpen, setIsOpen] = useState(false)
  // With nothing to expand there is no button either. The open state is kept meanwhile, so items
  // that come back to an open banner show at once.
  if (!expandedItems) return <BannerContainer {...cardProps} />

  // Calls onExpand on opening only, not on closing. The animation is requested before the state
  // change that alters the layout.
  const toggle = () => {
    animateNextLayout()
    if (!isOpen) onExpand?.()
    setIsOpen(!isOpen)
  }

  const button = (
    <IconButton
      type={SMALL_BUTTON}
      iconKind={isOpen ? 'minus_16' : 'plus_16'}
      iconColor={colors.darkGray}
      accessibilityLabel={t(isOpen ? 'common:minimize' : 'common:expand')}
      style={styles.end}
      onPress={toggle}
    />
  )
  return (
    <BannerContainer {...cardProps} button={button}>
      {isOpen && <View style={styles.expanded}>{expandedItems}</View>}
    </BannerContainer>
  )
}

/**
 * The row is pressable only with onPress. The close button is a sibling laid over the row, not a
 * part of it, so that pressing it doesn't also press the banner.
 */
function BannerContainer(props: ContainerProps) {
  const { start, end, button, backgroundColor = 'paperWhite', testID, children, onPress, onClose } = props
  const { t } = useTranslation()
  const { margin } = useGrids()
  const Row = onPress ? PlatformPressable : View

  return (
    <View testID={testID} style={[styles.card, { marginHorizontal: margin, backgroundColor: colors[backgroundColor] }]}>
      <Row {...(onPress && { onPress, useForeground: true })} style={[styles.row, onClose && styles.roomForClose]}>
        {start && <View style={styles.start}>{start}</View>}
        <BannerTexts {...props} />
        {end && <View style={styles.end}>{end}</View>}
        {button}
      </Row>
      {onClose && (
        <IconButton
          type={SMALL_BUTTON}
          iconKind="close_16"
          iconColor={colors.darkGray}
          accessibilityLabel={t('common:close')}
          style={styles.close}
          onPress={onClose}
        />
      )}
      {children}
    </View>
  )
}

/**
 * Gets all of the container's props and uses these four. titleStart appears only together with a
 * title. toTextLike runs for a missing title too, but its result is then not rendered.
 */
function BannerTexts({ title, titleStart, body, bottom }: CardProps) {
  const maxFontSizeMultiplier = maxFontSizeMultipliers.standard
  const Title = toTextLike(title)
  const Body = toTextLike(body)
  return (
    <View style={styles.texts}>
      {title ? (
        <View style={styles.titleRow}>
          {titleStart && <View style={styles.titleStart}>{titleStart}</View>}
          <View style={styles.texts}>
            <Title typography="h5" maxFontSizeMultiplier={maxFontSizeMultiplier} />
          </View>
        </View>
      ) : null}
      <Body typography="p2" maxFontSizeMultiplier={maxFontSizeMultiplier} />
      {bottom && <View style={styles.bottom}>{bottom}</View>}
    </View>
  )
}

/**
 * The close button is positioned absolutely and takes up no space, so roomForClose widens the
 * row's end padding to keep the content from running under it. texts takes the width that the
 * row's other parts leave over.
 */
const styles = StyleSheet.create({
  card: { marginVertical: spacings.xSmall, borderRadius: 8, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', padding: spacings.xSmall },
  roomForClose: { paddingEnd: spacings.xSmall + spacings.standard },
  start: { marginEnd: spacings.tiny },
  end: { marginStart: spacings.tiny },
  texts: { flex: 1 },
  titleRow: { flexDirection: 'row', alignItems: 'center', marginBottom: spacings.micro },
  titleStart: { marginEnd: spacings.micro },
  bottom: { flexDirection: 'row', marginTop: spacings.xxSmall },
  close: { position: 'absolute', top: spacings.xSmall, end: spacings.xSmall },
  expanded: { paddingHorizontal: spacings.xSmall, paddingBottom: spacings.xSmall },
})
