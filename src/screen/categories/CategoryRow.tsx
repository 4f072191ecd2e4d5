import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { CircleImage, colors, Icon, ListItem, PlatformPressable, spacings, Text } from '@/design'

type Props = { name: string; pictureUrl?: string; isCompact?: boolean; onPress: () => void }

export function CategoryRow({ name, pictureUrl, isCompact = false, onPress }: Props) {
  const { t } = useTranslation()
  return (
    <PlatformPressable accessibilityRole="button" accessibilityLabel={name} onPress={onPress}>
      <ListItem
        startContent={
          pictureUrl && (
            <CircleImage
              uri={pictureUrl}
              length={isCompact ? 32 : 48}
              accessibilityLabel={t('accessibility:item-category-pic-of', { name })}
            />
          )
        }
        bodyContent={<Text typography="p2">{name}</Text>}
        endContent={<Icon kind="right_24" color={colors.mediumGray} />}
        style={[styles.row, isCompact && styles.compact]}
      />
    </PlatformPressable>
  )
}

const styles = StyleSheet.create({
  row: { paddingEnd: spacings.tiny },
  compact: { paddingVertical: spacings.xxSmall },
})
