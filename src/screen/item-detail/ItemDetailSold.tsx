import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { Illustration, ZERO_STATE_TOP_SIZE, ZeroState } from '@/design'
import itemSold from '@/design/art/item-sold.svg'

export function ItemDetailSold() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  return (
    <View style={styles.centered}>
      <ZeroState
        top={<Illustration source={itemSold} size={ZERO_STATE_TOP_SIZE} />}
        headline={t('item-detail:sorry')}
        body={t('item-detail:item-no-longer-for-sale')}
        ctaButtonProps={{ title: t('item-detail:continue-shopping'), onPress: () => navigation.pop() }}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  centered: { flex: 1, alignItems: 'center', justifyContent: 'center' },
})
