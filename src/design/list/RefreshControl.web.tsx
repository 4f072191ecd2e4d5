import { useTranslation } from 'react-i18next'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { IconButton } from '../button/IconButton'
import { colors } from '../tokens/colors'
import type { RefreshControlProps as Props } from './RefreshControl'

export const REFRESH_CONTROL_HEIGHT = 24

/** A browser has no pull to refresh. The scroll view arrives as `children`. */
export function RefreshControl({ refreshing, enabled = true, isOverContent, children, onRefresh }: Props) {
  const { t } = useTranslation()
  return (
    <View style={styles.frame}>
      {enabled && (
        <View style={[styles.strip, isOverContent && styles.floating]}>
          {refreshing ? (
            <ActivityIndicator size={16} color={colors.primary} accessibilityLabel={t('accessibility:loading')} />
          ) : (
            <IconButton
              type={{ name: 'iconOnly', size: 'small' }}
              iconKind="reload_16"
              iconColor={colors.mediumGray}
              accessibilityLabel={t('accessibility:refresh')}
              hitSlop={HIT_SLOP}
              onPress={() => onRefresh?.()}
            />
          )}
        </View>
      )}
      {children}
    </View>
  )
}

// Stays inside the strip: tabs lie right above it.
const HIT_SLOP = { top: 4, bottom: 4, left: 32, right: 32 }

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1 },
  strip: { height: REFRESH_CONTROL_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  floating: { position: 'absolute', top: 10, alignSelf: 'center', zIndex: 1 },
})
