/*
 * Renders the rows that choose which address the web site or the help center is loaded from. One
 * component serves both kinds: SITES supplies the fixed differences, and the kind also picks the
 * local server entry in the store. Turning the local server on locks the URL field and reveals a
 * port field, while the note under the title keeps showing the URL that the selector reports as
 * active.
 */
import {
  type LocalServerKind,
  updateConnectLocalServerEnabled,
  updateLocalServerPort,
} from '@/core/debug/debugOperations'
import { LocalEnvDefaultPort } from '@/core/debug/debugSlice'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { useAlert } from '@/core/ui/useAlert'
import { makeSelectHelpCenterUrl, makeSelectWebUrl } from '@/core/web/webSelectors'
import { colors, IconButton } from '@/design'
import { buildSettings } from '@/platform/buildSettings'
import { InputRow, SettingTextRow, SwitchRow } from './SettingRows'

/**
 * The const assertion keeps the setting names as literal types, so they are accepted as
 * TextSetting keys when spread into SettingTextRow; widened to string they would not be.
 */
const SITES = {
  web: { title: 'Web site', setting: 'webUrl', resetTo: buildSettings.WEB_ENDPOINT, makeSelectUrl: makeSelectWebUrl },
  hc: {
    title: 'Help center',
    setting: 'hcUrl',
    resetTo: buildSettings.HELP_CENTER_ENDPOINT,
    makeSelectUrl: makeSelectHelpCenterUrl,
  },
} as const

const LOCAL_SERVER_HELP =
  'This menu is useful when you want to access Web or HelpCenter that are running on local PC.Once you enable this menu, you can access them on WebView (otherwise, the browser app is launched instead because local URLs are handled as outside of vendaro domain.).\n\nPlease see Web or HelpCenter repos to get how to run them locally.'

export function WebSiteRows({ kind }: { kind: LocalServerKind }) {
  const dispatch = useAppDispatch()
  const { showAlert } = useAlert()
  // Takes the selector factory out first, because the rest is spread into SettingTextRow, which
  // would pass an unknown prop on to the text input.
  const { makeSelectUrl, ...site } = SITES[kind]
  const activeUrl = useMemoizedAppSelector(makeSelectUrl)
  const { enabled, port } = useAppSelector((state) => state.debug.localServer[kind])
  // The port is held as text, so a half-typed or empty value can sit in the field while it is
  // being edited.
  const changePort = (text: string) => dispatch(updateLocalServerPort({ kind, port: text }))

  // The typed URL stays in its own setting while the local server is on; it is merely not
  // editable. The port's Reset writes the default for this kind through the same operation as
  // typing does.
  return (
    <>
      <SettingTextRow {...site} note={`(${activeUrl})`} editable={!enabled} />
      <SwitchRow
        title="Connect to local server?"
        value={enabled}
        help={
          <IconButton
            type={{ name: 'iconOnly', size: 'small' }}
            iconKind="help_filled_16"
            iconColor={colors.darkGray}
            accessibilityLabel="help"
            onPress={() => showAlert({ message: LOCAL_SERVER_HELP })}
          />
        }
        onValueChange={(isChecked) => dispatch(updateConnectLocalServerEnabled({ kind, isChecked }))}
      />
      {enabled && (
        <InputRow
          title="Port:"
          value={port}
          action={{ title: 'Reset', onPress: () => changePort(LocalEnvDefaultPort[kind]) }}
          onChangeText={changePort}
        />
      )}
    </>
  )
}
