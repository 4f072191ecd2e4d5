/*
 * Sets off the app's global exceptions by hand, to see how each is handled. Pressing a row builds
 * an api.Error with that code and dispatches it through hookGlobalException, the same entry that
 * the menu's store row uses. Codes that make no sense without backend parameters open a dialog
 * instead.
 */
import { useTranslation } from 'react-i18next'
import { globalExceptionCodes } from '@/core/api/apiError'
import { useAppDispatch } from '@/core/store/hooks'
import { hookGlobalException } from '@/core/store/systemOperations'
import { TextButton, useDialog } from '@/design'
import { api, type Fields } from '@/schema/api'
import { DataRow } from '../DataRow'
import { DebugPage } from '../DebugPage'

const { Code } = api.Error

/**
 * Codes listed here are never dispatched from this screen, and their rows explain why when
 * pressed.
 */
const NEED_THE_BACKEND: api.Error.Code[] = [Code.USER_AGREEMENT_CONSENT_REQUIRED, Code.CIP_REQUIRED]

/**
 * Extra content for the errors that display some. It is partial on purpose: a code without an
 * entry is sent with nothing but the code itself.
 */
const SAMPLE_FIELDS: Partial<Record<api.Error.Code, Fields<api.Error>>> = {
  [Code.DOWN_FOR_MAINTENANCE]: { message: 'Maintenance message should be returned from backend.' },
  [Code.FORCE_LOGOUT]: { message: 'ForceLogout message should be returned from backend.' },
  [Code.USER_SUSPENDED]: {
    userSuspendedReason: new api.UserSuspendedReason({
      subject: 'Provide your Government ID',
      message:
        'User stories (where user should be taken from learn more button…etc) are depending on error detail, please refer native app’s implementation to get the detail',
      helpCenterCategoryId: 337,
      isArticle: true,
    }),
  },
}

/**
 * Finds the name by searching the entries for the value, and falls back to the code as text when
 * none matches, so a row still has a title.
 */
const nameOf = (code: api.Error.Code) => Object.entries(Code).find(([, value]) => value === code)?.[0] ?? String(code)

export function DebugGlobalExceptionsScreen() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const { showDialog } = useDialog()

  function trigger(code: api.Error.Code) {
    if (NEED_THE_BACKEND.includes(code)) {
      showDialog({
        bodyText: `${nameOf(code)} requires parameters from backend. Please test it via the desired context.`,
        primaryButtonProps: { title: t('common:ok') },
      })
    } else {
      // Spreading a missing sample adds nothing. The code comes last, so it holds even if a sample
      // were to carry one.
      dispatch(hookGlobalException(new api.Error({ ...SAMPLE_FIELDS[code], code })))
    }
  }

  // Copies the codes into an array to map over them, which keeps the order in which the collection
  // yields them.
  return (
    <DebugPage>
      {[...globalExceptionCodes].map((code) => (
        <DataRow key={code} title={nameOf(code)} typography="p3">
          <TextButton kind="text" size="small" omitPadding title="Trigger" onPress={() => trigger(code)} />
        </DataRow>
      ))}
    </DebugPage>
  )
}
