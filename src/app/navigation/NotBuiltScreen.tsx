import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { BottomSheetContent } from '@/core/ui/sheet/BottomSheetContent'
import { BottomSheetScreen } from '@/core/ui/sheet/BottomSheetScreen'
import { colors, Illustration, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import maintenanceArt from '@/design/art/maintenance.svg'

export function NotBuiltScreen() {
  return (
    <View style={styles.screen}>
      <Notice />
    </View>
  )
}

export function NotBuiltSheet() {
  return (
    <BottomSheetScreen dynamicContentHeight>
      <BottomSheetContent noTopPadding>
        <Notice />
      </BottomSheetContent>
    </BottomSheetScreen>
  )
}

function Notice() {
  const { t } = useTranslation()
  return (
    <ZeroState
      top={<Illustration source={maintenanceArt} size={ZERO_STATE_TOP_SIZE} />}
      headline={t('common:not-built.headline')}
      body={t('common:not-built.body')}
    />
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'center', backgroundColor: colors.white },
})
