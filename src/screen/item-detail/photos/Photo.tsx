import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { colors, Pressable, ProgressiveLoadingImage } from '@/design'

type Props = { uri: string; height: number; onPress: () => void }

export function Photo({ uri, height, onPress }: Props) {
  const { t } = useTranslation()
  return (
    <Pressable
      accessibilityRole="imagebutton"
      accessibilityLabel={t('accessibility:item-photos-label')}
      accessibilityHint={t('accessibility:item-photos-hint')}
      style={styles.area}
      onPress={onPress}
    >
      <ProgressiveLoadingImage uri={uri} contentFit="cover" style={{ width: height, height }} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', backgroundColor: colors.paperWhite },
})
