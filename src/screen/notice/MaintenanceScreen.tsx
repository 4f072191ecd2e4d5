import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { colors, Illustration, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import maintenanceArt from '@/design/art/maintenance.svg'
import { useMaintenanceContext } from './noticeContexts'

export function MaintenanceScreen() {
  const { t } = useTranslation()
  const { args } = useMaintenanceContext()
  return (
    <View style={styles.screen}>
      <ZeroState
        top={<Illustration source={maintenanceArt} size={ZERO_STATE_TOP_SIZE} />}
        headline={t('common:sorry')}
        body={args.message}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: colors.white },
})
