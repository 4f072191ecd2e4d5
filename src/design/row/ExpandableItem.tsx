/*
 * Shows a pressable title above one of two contents: items while expanded, otherwise
 * collapsedItems, if there are any. The state is kept here and isn't reported to the parent.
 */
import { type ComponentProps, type ReactNode, useState } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { PlatformPressable } from '../button/PlatformPressable'
import { Icon } from '../icon/Icon'
import { SectionTitle } from '../layout/SectionTitle'
import { animateNextLayout } from '../motion'
import { testIDs } from '../testIDs'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'

type Props = {
  title: ComponentProps<typeof SectionTitle>['title']
  items: ReactNode
  collapsedItems?: ReactNode
  /**
   * Read on mount only; a later change has no effect.
   */
  defaultExpanded?: boolean
  /**
   * When false, the title can't be pressed and has no arrow, so the content stays in its current
   * state: with defaultExpanded, items remain shown.
   */
  isExpandable?: boolean
  /**
   * Goes to the title, not to the outer view.
   */
  style?: StyleProp<ViewStyle>
  expandableItemTestID?: string
}

export function ExpandableItem({
  title,
  items,
  collapsedItems,
  defaultExpanded = false,
  isExpandable = true,
  style,
  expandableItemTestID,
}: Props) {
  const [isExpanded, setIsExpanded] = useState(defaultExpanded)

  // The animation is requested before the state change that swaps the content.
  const toggle = () => {
    animateNextLayout()
    setIsExpanded(!isExpanded)
  }

  const arrow = (
    <Icon
      kind={isExpanded ? 'up_24' : 'down_24'}
      color={colors.mediumGray}
      testID={testIDs.components.expandCollapsedItems.expandButton.ID}
      style={styles.arrow}
    />
  )
  return (
    <View>
      <PlatformPressable
        useForeground
        aria-expanded={isExpanded}
        disabled={!isExpandable}
        testID={expandableItemTestID}
        onPress={toggle}
      >
        <SectionTitle title={title} option={isExpandable ? arrow : undefined} style={[styles.title, style]} />
      </PlatformPressable>
      {isExpanded ? items : collapsedItems}
    </View>
  )
}

const styles = StyleSheet.create({
  title: { paddingBottom: spacings.small },
  // The glyph itself stands on the margin, not its box.
  arrow: { marginEnd: -5 },
})
