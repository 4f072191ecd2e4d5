import { useTranslation } from 'react-i18next'
import { useListingContext } from '@/core/listing/listingContext'
import { TextButton, type TextButtonProps } from '@/design'
import { useBusyAction } from '@/util/useBusyAction'
import { useCanListOrUpdate } from './useListingValidation'
import { useSubmitListing } from './useSubmitListing'

export const NavigationButton = () => <ListButton kind="textSubtle" omitPadding />

export const MainCTA = () => <ListButton kind="filledPrimary" />

function ListButton(look: Pick<TextButtonProps, 'kind' | 'omitPadding'>) {
  const { t } = useTranslation()
  const { args } = useListingContext()
  const { submit } = useSubmitListing()
  const { run } = useBusyAction()

  return (
    <TextButton
      {...look}
      title={t(args.mode === 'new' ? 'common:list' : 'common:update')}
      disabled={!useCanListOrUpdate()}
      onPress={() => run(submit)}
    />
  )
}
