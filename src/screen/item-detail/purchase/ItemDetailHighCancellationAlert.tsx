import { useTranslation } from 'react-i18next'
import { Dialog, DialogContent, type DialogProps, Illustration, TextButton } from '@/design'
import sellerCancelsOften from '@/design/art/seller-cancels-often.svg'

type Props = DialogProps & {
  secondaryButtonType: 'buy-now' | 'cart'
  onMessageSellerPress: () => void
  onSecondaryButtonPress: () => void
}

export function ItemDetailHighCancellationAlert({
  secondaryButtonType,
  onMessageSellerPress,
  onSecondaryButtonPress,
  ...props
}: Props) {
  const { t } = useTranslation()
  const goOn = t(secondaryButtonType === 'buy-now' ? 'item-detail:buy-now' : 'item-detail:add-to-cart')
  return (
    <Dialog {...props}>
      <DialogContent
        image={<Illustration source={sellerCancelsOften} size={120} />}
        title={t('item-detail:high-cancellation-alert.title')}
        bodyText={t('item-detail:high-cancellation-alert.body')}
        primaryButton={
          <TextButton kind="filledPrimary" title={t('item-detail:seller.message')} onPress={onMessageSellerPress} />
        }
        secondaryButton={<TextButton kind="text" title={goOn} onPress={onSecondaryButtonPress} />}
      />
    </Dialog>
  )
}
