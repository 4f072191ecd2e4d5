import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { IconButton } from '../button/IconButton'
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
  const { t } = useTranslation()
  const { margin } = useGrids()
  return (
    <View {...props} style={[styles.container, { paddingHorizontal: margin }, style]}>
      <View style={styles.row}>
        <View style={styles.titleGroup}>
          <Text typography="h3" accessibilityRole="header" testID={titleTestID} style={styles.title} {...textProps}>
            {title}
          </Text>
          {onHelpButtonPress && (
            <IconButton
              type={{ name: 'iconOnly', size: 'small' }}
              iconKind="help_outline_16"
              iconColor={colors.mediumGray}
              accessibilityLabel={t('accessibility:find-out-more')}
              style={styles.trailing}
              onPress={onHelpButtonPress}
            />
          )}
        </View>
        {option ? <View style={styles.trailing}>{option}</View> : null}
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
  titleGroup: { flex: 1, flexDirection: 'row', alignItems: 'center', marginEnd: spacings.xSmall },
  title: { flexShrink: 1 },
  trailing: { marginStart: spacings.micro },
  info: { marginTop: spacings.micro },
  infoBesideOption: { marginEnd: spacings.small },
})
