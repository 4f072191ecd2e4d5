import { useNavigationState, useRoute } from '@react-navigation/native'
import { useTranslation } from 'react-i18next'
import { colors, IconButton, type IconButtonType, testIDs } from '@/design'

type Props = { canGoBack?: boolean; type?: IconButtonType; onPress?: () => void }

export function NavigationBackButton({ canGoBack, type = { name: 'iconOnly', size: 'large' }, onPress }: Props) {
  const { t } = useTranslation()
  const { key } = useRoute()
  const isFirstScreen = useNavigationState((state) => state.routes[0]?.key === key)
  if (!canGoBack) return null

  return (
    <IconButton
      type={type}
      iconKind={isFirstScreen ? 'close_24' : 'left_24'}
      iconColor={colors.darkGray}
      accessibilityLabel={t('accessibility:back')}
      testID={testIDs.navigation.backButton.ID}
      onPress={onPress}
    />
  )
}
