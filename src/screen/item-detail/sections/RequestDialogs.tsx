/*
 * Offers two dialogs that ask the user to confirm a request, one for local delivery and one for
 * authentication. Both fill in their texts and a help path and leave the layout and the closing to
 * a shared RequestDialog. Visibility belongs to the caller: the dialog reports through onTapClose
 * that it wants to go, and stays open until visible turns false.
 */
import { type ReactNode, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { makeSelectItemDetails, useItemSelector } from '@/core/item/itemSelectors'
import { HelpCenterUrlPaths } from '@/core/web/paths'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { Dialog, DialogContent, Illustration, type ModalHandle, TextButton, ZERO_STATE_TOP_SIZE } from '@/design'
import deliveryToDoor from '@/design/art/delivery-to-door.svg'

type RequestDialogProps = { visible: boolean; onTapRequest: () => void; onTapClose: () => void }

export function RequestVendaroLocalDialog(props: RequestDialogProps) {
  const { t } = useTranslation()
  return (
    <RequestDialog
      {...props}
      image={<Illustration source={deliveryToDoor} size={ZERO_STATE_TOP_SIZE} />}
      title={t('item-detail:request-vendaro-local.title')}
      body={t('item-detail:request-vendaro-local.message')}
      closeTitle={t('common:go-back')}
      helpTitle={t('common:learn-more')}
      helpPath={HelpCenterUrlPaths.ARTICLE.VENDARO_LOCAL_HELP}
    />
  )
}

/**
 * itemId is taken out of the props so that the rest can be spread onto the shared dialog. The
 * texts come from the item's details, and without them nothing is rendered, even if visible is
 * true.
 */
export function RequestAuthenticationDialog({ itemId, ...props }: RequestDialogProps & { itemId: string }) {
  const { t } = useTranslation()
  const texts = useItemSelector(makeSelectItemDetails, itemId)?.requestItemAuthentication
  if (!texts) return null
  return (
    <RequestDialog
      {...props}
      title={texts.modalTitleText}
      body={texts.modalBodyText}
      closeTitle={t('common:cancel')}
      helpTitle={texts.modalHelpText}
      helpPath={HelpCenterUrlPaths.ARTICLE.WHAT_IS_VENDARO_AUTHENTICATE}
    />
  )
}

type Props = RequestDialogProps &
  Record<'title' | 'body' | 'closeTitle' | 'helpTitle' | 'helpPath', string> & { image?: ReactNode }

function RequestDialog({
  visible,
  image,
  title,
  body,
  closeTitle,
  helpTitle,
  helpPath,
  onTapRequest,
  onTapClose,
}: Props) {
  const { t } = useTranslation()
  const { openPath } = useHelpCenter()
  const dialog = useRef<ModalHandle>(null)

  // Wraps a step so that the caller is first told to close and the step then runs through the
  // modal's runAfterInteractions. A caller therefore receives onTapClose before onTapRequest when
  // the user confirms, and must not take the close as a refusal. Going back, the backdrop and the
  // secondary button call onTapClose alone.
  const closeThen = (step: () => void) => () => {
    onTapClose()
    dialog.current?.runAfterInteractions(step)
  }

  return (
    <Dialog
      ref={dialog}
      isVisible={visible}
      showCloseButton={false}
      onBackdropPress={onTapClose}
      onBackButtonPress={onTapClose}
    >
      <DialogContent
        image={image}
        title={title}
        bodyText={body}
        buttonOrientation="horizontal"
        primaryButton={
          <TextButton kind="filledPrimary" title={t('common:request')} onPress={closeThen(onTapRequest)} />
        }
        secondaryButton={<TextButton kind="outlinedPrimary" title={closeTitle} onPress={onTapClose} />}
        footerText={() => (
          <TextButton kind="text" omitPadding title={helpTitle} onPress={closeThen(() => openPath(helpPath))} />
        )}
      />
    </Dialog>
  )
}
