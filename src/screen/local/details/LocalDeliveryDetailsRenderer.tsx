import type { ComponentProps } from 'react'
import { useTranslation } from 'react-i18next'
import { hasLocalDeliveryUnavailableAddressError } from '@/core/delivery/local/addressError'
import { ErrorScreenOverlay } from '@/design'
import { LocalStep } from '../LocalStep'
import { hasOrderMovedOn } from '../localOperations'
import { useLocalDeliveryContext } from './localDeliveryContext'

type Props = Omit<ComponentProps<typeof LocalStep>, 'progress'> & { step: keyof typeof PROGRESS }

const PROGRESS = {
  contact: { buyer: 20, seller: 25 },
  location: { buyer: 40, seller: 50 },
  helpers: { buyer: 60, seller: 50 },
  timeFrame: { buyer: 80, seller: 75 },
  review: { buyer: 100, seller: 100 },
}

/** A step with the flow's loading and failure. An address that isn't served is the step's own to tell. */
export function LocalDeliveryDetailsRenderer({ step, isBusy, ...props }: Props) {
  const { t } = useTranslation()
  const { args, isLoading, failure, retry, complete } = useLocalDeliveryContext()

  if (hasOrderMovedOn(failure)) {
    const title = t(args.mode === 'seller' ? 'local-delivery:back-to-order' : 'common:go-back')
    return (
      <ErrorScreenOverlay
        errorHeadline={t('local-delivery:order-changed')}
        errorMessageBody={failure?.message}
        ctaButtonProps={{ title, onPress: complete }}
      />
    )
  }
  if (failure && !hasLocalDeliveryUnavailableAddressError(failure)) {
    return <ErrorScreenOverlay ctaButtonProps={{ title: t('common:retry'), onPress: retry }} />
  }
  return <LocalStep progress={PROGRESS[step][args.mode]} isBusy={isLoading || isBusy} {...props} />
}

export function useAddressErrorMessage() {
  const { t } = useTranslation()
  const { args, failure } = useLocalDeliveryContext()
  return hasLocalDeliveryUnavailableAddressError(failure)
    ? t(`local-delivery:address-local-delivery-unavailable-error-${args.mode}`)
    : undefined
}
