/*
 * Confirms that a transfer is on its way, with a text and a second button that depend on the kind
 * of transfer. The kind comes from the active transfer in the store, and the date and message of a
 * direct deposit come from the stored answer to its request. Leaving is tied to a reset to the
 * root screen, so the finished transfer steps do not stay behind it.
 */
import { useTranslation } from 'react-i18next'
import { ScrollView } from 'react-native'
import { resetToRootScreen } from '@/core/navigation/openRoute'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { useDismissScreenLayout } from '@/core/ui/useDismissScreenLayout'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Illustration, Spacer, SuccessView, Text, type TextProps, ZERO_STATE_TOP_SIZE } from '@/design'
import successArt from '@/design/art/success.svg'
import { selectActiveTransfer } from '../transferSlice'

export function TransferSuccessScreen() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const helpCenter = useHelpCenter()
  // Undefined when the store holds no active transfer; the screen then shows just the picture and
  // headline.
  const type = useAppSelector(selectActiveTransfer)?.transferType
  const deposit = useAppSelector((state) => state.transfer.directDepositTransfer?.transfer)
  useDismissScreenLayout(() => resetToRootScreen())

  // The keys must equal the transferType values, because the type is used directly to look up the
  // variant. Both are built on every render, so the direct deposit fields are read with optional
  // chaining for when there is no deposit answer.
  const variants = {
    'instant-pay': {
      body: t('transfer-balance:transfer-success.funds-on-the-way-instant-pay'),
      secondaryButtonProps: {
        title: t('transfer-balance:transfer-success.back-to-balance'),
        onPress: () => navigation.navigate('Balance'),
      },
    },
    'direct-deposit': {
      // A function instead of a string, since this body has two differently styled texts; the text
      // props it is given are applied to both.
      body: (textProps: TextProps) => (
        <>
          <Text {...textProps} typography="h5">
            {deposit?.date}
          </Text>
          <Spacer spacing="small" />
          <Text {...textProps}>{deposit?.message}</Text>
        </>
      ),
      secondaryButtonProps: {
        title: t('transfer-balance:transfer-success.learn-more'),
        onPress: () => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.DIRECT_DEPOSIT_SCHEDULE),
      },
    },
  }

  // Spreading an undefined type adds no props, so no separate case is needed for it.
  return (
    <ScrollView>
      <SuccessView
        top={<Illustration source={successArt} size={ZERO_STATE_TOP_SIZE} />}
        headline={t('transfer-balance:transfer-success.getting-paid')}
        {...(type && variants[type])}
      />
    </ScrollView>
  )
}
