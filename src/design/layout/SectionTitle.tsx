import type { ReactNode } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { HelpButton, holdsHelpButton } from '../field/HelpButton'
import { usePixelRatioFontScale } from '../text/fontScale'
import { Text, type TextProps } from '../text/Text'
import { colors } from '../tokens/colors'
import { spacings } from '../tokens/spacings'
import { typographies } from '../tokens/typographies'
import { useGrids } from './useGrids'

type Props = ViewProps & {
  title: ReactNode
  info?: ReactNode
  option?: ReactNode
  titleTestID?: string
  textProps?: TextProps
  onHelpButtonPress?: () => void
}

export function SectionTitle({
  title,
  info,
  option,
  titleTestID,
  textProps,
  style,
  onHelpButtonPress,
  ...props
}: Props) {
  const { margin } = useGrids()
  return (
    <View {...props} style={[styles.container, { paddingHorizontal: margin }, style]}>
      <View style={[styles.row, holdsHelpButton]}>
        <View style={styles.titleGroup}>
          <Text typography="h3" accessibilityRole="header" testID={titleTestID} style={styles.title} {...textProps}>
            {title}
          </Text>
          {onHelpButtonPress && <HelpButton onPress={onHelpButtonPress} />}
        </View>
        {option ? <View>{option}</View> : null}
      </View>
      {info ? <View style={[styles.info, option ? styles.infoBesideOption : null]}>{info}</View> : null}
    </View>
  )
}

export const useSectionTitleHeight = () =>
  spacings.standard + spacings.micro + usePixelRatioFontScale() * typographies.h3.lineHeight

const styles = StyleSheet.create({
  container: { paddingTop: spacings.standard, paddingBottom: spacings.micro, backgroundColor: colors.white },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  titleGroup: {
    flex: 1,
    // With large text, a wide option goes below.
    minWidth: '60%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacings.micro,
    marginEnd: spacings.xSmall + spacings.micro,
  },
  title: { flexShrink: 1 },
  info: { marginTop: spacings.micro },
  infoBesideOption: { marginEnd: spacings.small },
})
