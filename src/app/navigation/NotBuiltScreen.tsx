import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppRoute } from '@/core/navigation/useAppRoute'
import { colors, Illustration, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import maintenanceArt from '@/design/art/maintenance.svg'

export function NotBuiltScreen() {
  const { t } = useTranslation()
  return (
    <View style={styles.screen} testID={`notBuilt.${useAppRoute().name}`}>
      <ZeroState
        top={<Illustration source={maintenanceArt} size={ZERO_STATE_TOP_SIZE} />}
        headline={t('common:not-built.headline')}
        body={t('common:not-built.body')}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: colors.white },
})
