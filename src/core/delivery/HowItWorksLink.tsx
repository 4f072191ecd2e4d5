import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Link, type ModalHandle, type TextProps } from '@/design'
import { api } from '@/schema/api'
import { LocalDeliveryHowItWorksModal } from './LocalDeliveryHowItWorksModal'

export const TargetScreen = { LISTING: 0, ITEM_DETAIL: 1, CHECKOUT: 2 } as const

const FOR_SELLERS = [
  ['listing-pick-info', 'chair_24'],
  ['listing-schedule', 'calendar_24'],
  ['listing-profile', 'profile_24'],
  ['listing-delivery', 'truck_lg_24'],
] as const

const FOR_BUYERS = [
  ['delivery-desc', 'chair_24'],
  ['availability-desc', 'calendar_24'],
  ['dolly-desc', 'truck_lg_24'],
] as const

type Props = Pick<TextProps, 'typography' | 'style'> & {
  targetScreen: (typeof TargetScreen)[keyof typeof TargetScreen]
  localDeliveryPartner: api.LocalDeliveryPartner
}

/** Explains furniture delivery. Other partners have no such link. */
export function HowItWorksLink({ targetScreen, localDeliveryPartner, ...textProps }: Props) {
  const { t } = useTranslation()
  const helpCenter = useHelpCenter()
  const modal = useRef<ModalHandle>(null)
  const [isVisible, setIsVisible] = useState(false)
  if (localDeliveryPartner.partner !== api.LocalPartner.LOCAL_DOLLY) return null

  const descriptionItems = (targetScreen === TargetScreen.LISTING ? FOR_SELLERS : FOR_BUYERS).map(([key, icon]) => ({
    description: t(`local-delivery:furniture-how-it-works-modal.${key}`),
    icon,
  }))

  function openArticle() {
    setIsVisible(false)
    modal.current?.runAfterInteractions(() => helpCenter.openPath(HelpCenterUrlPaths.ARTICLE.LOCAL_FURNITURE))
  }

  return (
    <>
      <Link {...textProps} onPress={() => setIsVisible(true)}>
        {t('local-delivery:local-delivery-furniture-how-it-works')}
      </Link>
      <LocalDeliveryHowItWorksModal
        ref={modal}
        isVisible={isVisible}
        title={t('local-delivery:local-delivery-furniture', { partnerName: localDeliveryPartner.name })}
        descriptionItems={descriptionItems}
        buttonText={t('local-delivery:furniture-how-it-works-modal.get-more-details')}
        onButtonClick={openArticle}
        onClose={() => setIsVisible(false)}
      />
    </>
  )
}
