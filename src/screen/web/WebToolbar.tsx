/*
 * Draws a row of back, forward and reload buttons above the bottom inset of the screen. It keeps
 * no state: the owner says whether a step back or forward is possible and carries out the presses.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { Divider, IconButton, spacings } from '@/design'

type Props = {
  canGoBack: boolean
  canGoForward: boolean
  onBack: () => void
  onForward: () => void
  onReload: () => void
}

/**
 * Made once outside the component, so the buttons get the same object on each render. `as const`
 * keeps the name a literal type instead of `string`.
 */
const iconOnly = { name: 'iconOnly' } as const

export function WebToolbar({ canGoBack, canGoForward, onBack, onForward, onReload }: Props) {
  const { t } = useTranslation()
  return (
    <SafeAreaView edges={['bottom']}>
      <Divider />
      <View style={styles.bar}>
        <IconButton
          type={iconOnly}
          iconKind="left"
          accessibilityLabel={t('common:web.back')}
          disabled={!canGoBack}
          onPress={onBack}
        />
        <IconButton
          type={iconOnly}
          iconKind="right"
          accessibilityLabel={t('common:web.forward')}
          disabled={!canGoForward}
          onPress={onForward}
        />
        <IconButton type={iconOnly} iconKind="reload" accessibilityLabel={t('common:web.reload')} onPress={onReload} />
      </View>
    </SafeAreaView>
  )
}

/**
 * The height is that of the row alone; the safe area view around it adds the bottom inset.
 */
const styles = StyleSheet.create({
  bar: { height: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacings.large },
})
