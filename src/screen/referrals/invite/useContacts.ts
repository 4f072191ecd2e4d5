import { isFulfilled } from '@reduxjs/toolkit'
import { useCallback, useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { getContacts } from '@/core/account/invitationOperations'
import { useAppDispatch } from '@/core/store/hooks'
import { useDialog } from '@/design'
import { openAppSettings } from '@/platform/appSettings'
import { deviceContacts } from '@/platform/contacts'
import { Logger } from '@/util/logger'
import { useAppActiveEffect } from '@/util/useAppActiveEffect'
import { useBusyAction } from '@/util/useBusyAction'
import { invitepage_invite_contacts_tap } from '../referralEvents'

export type ContactsStatus = 'unasked' | 'loading' | 'loaded' | 'refused' | 'failed'

/** The phone's contacts are asked for only on a press; with access already given they load by themselves. */
export function useContacts() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showDialog } = useDialog()
  const { run } = useBusyAction()
  const [status, setStatus] = useState<ContactsStatus>('unasked')

  const load = useCallback(async () => {
    setStatus((held) => (held === 'loaded' ? held : 'loading'))
    setStatus(isFulfilled(await dispatch(getContacts())) ? 'loaded' : 'failed')
  }, [dispatch])

  const loadIfGranted = useCallback(() => {
    deviceContacts.getPermission().then((permission) => (permission === 'granted' ? load() : undefined), Logger.warn)
  }, [load])
  useEffect(loadIfGranted, [loadIfGranted])
  // The user may come back from the phone's settings.
  useAppActiveEffect(loadIfGranted)

  const pointToSettings = () =>
    showDialog({
      title: t('invite:contact-ask-permission'),
      bodyText: '',
      buttonOrientation: 'vertical',
      primaryButtonProps: { title: t('common:change-device-settings'), onPress: openAppSettings },
      secondaryButtonProps: { title: t('common:dont-allow'), kind: 'outlinedPrimary' },
    })

  async function askAndLoad() {
    dispatch(invitepage_invite_contacts_tap.trackThunk())
    try {
      const held = await deviceContacts.getPermission()
      const permission = held === 'undetermined' ? await deviceContacts.requestPermission() : held
      if (permission === 'granted') return await load()
      setStatus('refused')
      if (held === 'denied') pointToSettings()
    } catch (error) {
      Logger.error(error)
      setStatus('failed')
    }
  }

  return { status, handleInviteContactsPress: () => void run(askAndLoad) }
}
