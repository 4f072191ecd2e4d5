import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { colors, Pressable, ProgressiveLoadingImage } from '@/design'

export function Photo({ uri, height }: { uri: string; height: number }) {
  return (
    <View style={styles.area}>
      <ProgressiveLoadingImage uri={uri} contentFit="cover" style={{ width: height, height }} />
    </View>
  )
}

/** Goes round a whole pager: a browser would scroll a page that has the focus back into view. */
export function PhotoButton({ children, onPress }: { children: ReactNode; onPress: () => void }) {
  const { t } = useTranslation()
  return (
    <Pressable
      accessibilityRole="imagebutton"
      accessibilityLabel={t('accessibility:item-photos-label')}
      accessibilityHint={t('accessibility:item-photos-hint')}
      onPress={onPress}
    >
      {children}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', backgroundColor: colors.paperWhite },
})
