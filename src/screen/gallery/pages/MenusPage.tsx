/*
 * Shows an options menu, tooltips, banners and an expandable section, each wired up enough to be
 * tried. Menu choices, cancelling the menu and pressing the invitation banner append a label to
 * one list, which the first specimen prints as text. The tooltips stay out of that: each example
 * holds its own visibility.
 */
import { type ComponentProps, useCallback, useState } from 'react'
import { StyleSheet } from 'react-native'
import {
  Banner,
  colors,
  ExpandableBanner,
  ExpandableItem,
  Icon,
  IconButton,
  OptionsMenu,
  PopoverMode,
  PopoverPlacement,
  spacings,
  Text,
  TextButton,
  Tooltip,
} from '@/design'
import { Specimen } from '../Specimen'

export function MenusPage() {
  const [answers, setAnswers] = useState<string[]>([])
  // Closing the banner unmounts it, and nothing here sets this back to true, so it returns only
  // when the page is mounted afresh.
  const [hasBanner, setHasBanner] = useState(true)
  // Takes a label and returns the handler that records it. The updater form builds on the latest
  // list, so two answers before the next render are both kept. Choosing Share and then cancelling
  // prints "Share, Cancel".
  const answer = (label: string) => () => setAnswers((earlier) => [...earlier, label])
  // Labels and recorded answers may differ: "Delete listing" is recorded as "Delete". The disabled
  // entry has a handler as well, so a press that got through would show up among the answers.
  const options = [
    { label: 'Share', onPress: answer('Share') },
    { label: 'Promote', disabled: true, onPress: answer('Promote') },
    { label: 'Delete listing', destructive: true, onPress: answer('Delete') },
  ]

  // An empty list joins to an empty string, which is falsy, so the text falls back to "none yet".
  return (
    <>
      <Specimen title="Menu" layout="row">
        <Text typography="p3" style={styles.answers}>
          Answers: {answers.join(', ') || 'none yet'}
        </Text>
        <OptionsMenu
          options={options}
          onCancel={answer('Cancel')}
          trigger={({ openMenu }, ref) => (
            <IconButton
              ref={ref}
              type={{ name: 'iconOnly' }}
              iconKind="more_24"
              accessibilityLabel="More options"
              onPress={openMenu}
            />
          )}
        />
      </Specimen>
      <Specimen title="Tooltips" layout="row">
        <TooltipExample title="Above" placement={PopoverPlacement.TOP} includeCloseButton />
        <TooltipExample title="In a modal" mode={PopoverMode.RN_MODAL} timeout={0} />
      </Specimen>
      <Specimen title="Banners" layout="bleed">
        {hasBanner && (
          <Banner
            title="Confirm your email"
            body="We sent a link to ana@example.com."
            bottom={<TextButton kind="outlinedPrimary" size="small" title="Send again" />}
            onClose={() => setHasBanner(false)}
          />
        )}
        <Banner
          backgroundColor="primaryHighlight"
          start={<Icon kind="gift_24" color={colors.primary} />}
          body="Invite a friend and get $30."
          end={<Icon kind="right_24" color={colors.mediumGray} />}
          onPress={answer('Invite')}
        />
        <ExpandableBanner
          title="Your money is protected"
          body="We hold it until the item arrives."
          expandedItems={<Text typography="p3">You have three days to tell us if something is wrong.</Text>}
        />
      </Specimen>
      <Specimen title="Expandable section" layout="bleed">
        <ExpandableItem
          title="Order summary"
          items={
            <Text typography="p2" style={styles.section}>
              Film camera, $84.00
            </Text>
          }
        />
      </Specimen>
    </>
  )
}

/**
 * Pairs a button with the tooltip that it opens. The title goes to the button alone; everything
 * else is spread after the defaults, so a caller can replace the body, and passing isVisible or
 * onRequestClose would cut the tooltip off from the state kept here.
 */
function TooltipExample({ title, ...tooltipProps }: { title: string } & Partial<ComponentProps<typeof Tooltip>>) {
  const [isVisible, setIsVisible] = useState(false)
  // Keeps one identity across renders, so Tooltip doesn't see a new onRequestClose each time. The
  // empty dependency list is enough because React keeps state setters stable.
  const hide = useCallback(() => setIsVisible(false), [])
  return (
    <Tooltip
      body="Hold a photo and drag it to change the order."
      isVisible={isVisible}
      onRequestClose={hide}
      {...tooltipProps}
    >
      <TextButton kind="filledGray" size="small" title={title} onPress={() => setIsVisible(true)} />
    </Tooltip>
  )
}

const styles = StyleSheet.create({
  answers: { flex: 1 },
  section: { marginHorizontal: spacings.xSmall },
})
