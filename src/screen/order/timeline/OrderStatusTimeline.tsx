/*
 * Draws the steps of an order from top to bottom, each with a track on the left and its texts and
 * buttons on the right. Each step draws its own piece of the track, and the pieces meet because
 * the steps are stacked without a gap. The status of a step decides its mark, its line colors, its
 * highlight and what a screen reader is told. Presses on footer links are handled here, those on
 * buttons in ActionButton.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { AttributedString, colors, fromAPIColor, Icon, spacings, useGrids, usePixelRatioFontScale } from '@/design'
import { api } from '@/schema/api'
import { useOrder } from '../useOrder'
import { ActionButton } from './ActionButton'
import { useOpenTimelineURL } from './useTimelineActions'

const { Status, LinkAction } = api.OrderStatusTimelineState

/**
 * A lone step is both first and last, so its mark has no line above or below.
 */
export function OrderStatusTimeline({ content: { states } }: { content: api.OrderStatusTimelineContent }) {
  return (
    <View style={styles.timeline}>
      {states.map((state, index) => (
        // By place, so that a reload doesn't take a closing dialog away
        <State key={index} state={state} isFirst={index === 0} isLast={index === states.length - 1} />
      ))}
    </View>
  )
}

/** What the track's drawing tells, for those who can't see it. */
const PROGRESS = {
  [Status.Status_UNKNOWN]: undefined,
  [Status.Status_COMPLETED]: 'order-status:a11y.done',
  [Status.Status_IN_PROGRESS]: 'order-status:a11y.now',
  [Status.Status_UPCOMING]: 'order-status:a11y.to-come',
} as const

type StateProps = { state: api.OrderStatusTimelineState; isFirst: boolean; isLast: boolean }

function State({ state, isFirst, isLast }: StateProps) {
  const { title, stateHeader, dateText, bodyText, actionButtons, footerText, subText, status } = state
  const { t } = useTranslation()
  // Undefined for an unknown status, and the title then gets no label of its own.
  const progress = PROGRESS[status]
  const navigation = useAppNavigation()
  const openURL = useOpenTimelineURL()
  const { itemId } = useOrder()
  // The row reaches beyond the page margin by the tiny spacing on both sides, which leaves room
  // for the rounded highlight around the present step.
  const inset = useGrids().margin - spacings.tiny

  // Links and actions are matched by place: the link at index 1 uses footerTextLinkActions[1]. An
  // index without an action, or another kind of action, does nothing.
  function openLink(index: number) {
    const action = state.footerTextLinkActions[index]
    if (action?.kind === LinkAction.Kind.Kind_WEB) openURL(action.url)
    if (action?.kind === LinkAction.Kind.Kind_OPEN_RECEIPT) navigation.push('OrderDetails', { itemId })
  }

  // The track has no height of its own. It is stretched to that of the texts, which is how the
  // lower line can reach the next step.
  return (
    <View style={[styles.state, { marginHorizontal: inset }, status === Status.Status_IN_PROGRESS && styles.present]}>
      <Track state={state} isFirst={isFirst} isLast={isLast} />
      <View style={styles.texts}>
        <View style={styles.row}>
          {title && (
            <AttributedString
              value={title}
              typography="h5"
              accessibilityRole="header"
              accessibilityLabel={progress && t(progress, { step: title.string })}
              style={styles.fill}
            />
          )}
          {stateHeader && <AttributedString value={stateHeader} typography="p4" color="mediumGray" />}
        </View>
        {dateText && (
          <View style={styles.row}>
            <Icon kind="clock_16" color={colors.mediumGray} />
            <AttributedString value={dateText} typography="p3" color="mediumGray" />
          </View>
        )}
        {bodyText && <AttributedString value={bodyText} typography="p2" style={styles.paragraph} />}
        {actionButtons.length > 0 && (
          <View style={styles.buttons}>
            {actionButtons.map((button) => (
              <ActionButton key={`${button.action} ${button.button?.title}`} button={button} />
            ))}
          </View>
        )}
        {footerText && (
          <AttributedString value={footerText} typography="p2" style={styles.paragraph} onLinkPress={openLink} />
        )}
        {subText && <AttributedString value={subText} typography="p2" style={styles.paragraph} />}
      </View>
    </View>
  )
}

/**
 * Draws the mark and the two lines that join it to its neighbors. Lines and mark share one center,
 * measured from the top of the row.
 */
function Track({ state: { status, statusColor }, isFirst, isLast }: StateProps) {
  const [isDone, isPresent] = [status === Status.Status_COMPLETED, status === Status.Status_IN_PROGRESS]
  // A color sent with the step goes first; the fallback is primary for a done or present step and
  // light gray for the rest. It colors only the mark, as the lines keep to their own two colors.
  const color = colors[fromAPIColor(statusColor) ?? (isDone || isPresent ? 'primary' : 'lightGray')]
  // The middle of the title's first line.
  const center = spacings.xSmall + 11 * usePixelRatioFontScale()
  // Gives false for a line that shouldn't show. The view then has no background but keeps its
  // size, so the layout is the same for the first and last step.
  const line = (isShown: boolean, isPassed: boolean) =>
    isShown && { backgroundColor: isPassed ? colors.primary : colors.lightGray }

  // Hidden from screen readers, since the title's label already tells the progress. A completed
  // step has both lines in primary, the present one only the line above, an upcoming one neither.
  // The upper line ends at the center and the mark is drawn over the joint. At a font scale of 1
  // the mark starts 11 - 10 = 1 below the xSmall spacing, at a scale of 2 it starts 22 - 10 = 12
  // below.
  return (
    <View aria-hidden style={styles.track}>
      <View style={[styles.lineAbove, { height: center }, line(!isFirst, isDone || isPresent)]} />
      <View style={[styles.lineBelow, line(!isLast, isDone)]} />
      <View style={[styles.dotPlace, { top: center - DOT_SIZE / 2 }]}>
        {isDone ? (
          <View style={[styles.done, { backgroundColor: color }]}>
            <Icon kind="checkmark_16" color={colors.white} style={styles.check} />
          </View>
        ) : (
          <View style={[isPresent ? styles.ring : styles.smallRing, { borderColor: color }]} />
        )}
      </View>
    </View>
  )
}

/**
 * The height of the box that holds the mark. The smaller marks, 18 and 12 high, are centered in
 * it, so all three share the same middle. The vertical padding of texts must stay equal to the
 * xSmall spacing in Track, or the marks no longer line up with the titles.
 */
const DOT_SIZE = 20

const styles = StyleSheet.create({
  timeline: { paddingTop: spacings.tiny, paddingBottom: spacings.tiny },
  state: { flexDirection: 'row', borderRadius: spacings.tiny },
  present: { backgroundColor: colors.primaryHighlight },
  track: { width: 40, alignItems: 'center' },
  lineAbove: { width: 2 },
  lineBelow: { width: 2, flex: 1 },
  dotPlace: { position: 'absolute', height: DOT_SIZE, justifyContent: 'center' },
  done: { width: 18, height: 18, borderRadius: 9, alignItems: 'center', justifyContent: 'center' },
  check: { transform: [{ scale: 0.8 }] },
  ring: {
    width: DOT_SIZE,
    height: DOT_SIZE,
    borderRadius: DOT_SIZE / 2,
    borderWidth: 6,
    backgroundColor: colors.white,
  },
  smallRing: { width: 12, height: 12, borderRadius: 6, borderWidth: 2, backgroundColor: colors.white },
  texts: {
    flex: 1,
    gap: spacings.nano,
    paddingVertical: spacings.xSmall,
    paddingStart: spacings.micro,
    paddingEnd: spacings.xxSmall,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro },
  fill: { flex: 1 },
  paragraph: { marginTop: spacings.micro },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacings.tiny, marginTop: spacings.xxSmall },
})
