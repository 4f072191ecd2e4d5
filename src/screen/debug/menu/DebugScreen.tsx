/*
 * Lays out the developer menu as titled groups of rows inside one DebugPage. The rows read the
 * store for themselves and dispatch changes straight back to it, so the screen's own state is just
 * the tooltip text. AccountRows and BackendRows are handed the setter for that text and use it to
 * report how a copy or a version check went. Rows that lead to another debug screen go through
 * ScreenRow, and the trial rows set off errors, a crash or a review request on purpose.
 */
import { useCallback, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, useWindowDimensions } from 'react-native'
import { getVersion } from '@/core/api/endpoints/debug'
import { updateLorvexBaseUrl } from '@/core/debug/debugOperations'
import { useDeepLinking } from '@/core/links/useDeepLinking'
import { useURLScheme } from '@/core/links/useURLScheme'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { makeSelectCurrentUserSelfIVCode, selectCurrentUser } from '@/core/store/currentUserSelectors'
import { generateIVCert, updateIVCert } from '@/core/store/deviceCertOperations'
import { useAppDispatch, useAppSelector, useMemoizedAppSelector } from '@/core/store/hooks'
import { hookGlobalException } from '@/core/store/systemOperations'
import { useToast } from '@/core/ui/toast/useToast'
import { useWeb } from '@/core/web/useWeb'
import { colors, Icon, PopoverMode, SectionTitle, spacings, Text, TextButton, Tooltip } from '@/design'
import { buildSettings } from '@/platform/buildSettings'
import { copyToClipboard } from '@/platform/clipboard'
import { deviceInfo } from '@/platform/device'
import { nativeCrash } from '@/platform/sentry'
import { requestStoreReview } from '@/platform/storeReview'
import { api } from '@/schema/api'
import { Logger } from '@/util/logger'
import { DataRow } from '../DataRow'
import { DebugPage } from '../DebugPage'
import { LinkRow, SettingSwitchRow, SettingTextRow, SwitchRow } from './SettingRows'
import { WebSiteRows } from './WebSiteRows'

/**
 * Props for row groups that report back through the one tooltip owned by DebugScreen.
 */
type Telling = { setTooltipMessage: (message: string) => void }

export function DebugScreen() {
  const { width, height } = useWindowDimensions()
  // The text doubles as the visibility flag: an empty string hides the tooltip, and any other text
  // shows it. A group must therefore pass a non-empty message to have something appear.
  const [tooltipMessage, setTooltipMessage] = useState('')
  const closeTooltip = useCallback(() => setTooltipMessage(''), [])

  // The tooltip is a sibling of the page and hangs from a point of zero size, not from the row
  // that was pressed. In a window 390 wide and 900 high that point is x 195, y 300, and it moves
  // when the window dimensions change.
  return (
    <>
      <DebugPage>
        <SectionTitle title="Account" />
        <AccountRows setTooltipMessage={setTooltipMessage} />
        <SectionTitle title="Backend" />
        <BackendRows setTooltipMessage={setTooltipMessage} />
        <SectionTitle title="Web and help center" />
        <WebSiteRows kind="web" />
        <WebSiteRows kind="hc" />
        <SectionTitle title="Links" />
        <LinkRows />
        <SectionTitle title="Tools" />
        <ToolRows />
        <SectionTitle title="Try out" />
        <TrialRows />
      </DebugPage>
      <Tooltip
        mode={PopoverMode.RN_MODAL}
        isVisible={tooltipMessage !== ''}
        body={tooltipMessage}
        from={{ x: width / 2, y: height / 3, width: 0, height: 0 }}
        onRequestClose={closeTooltip}
      />
    </>
  )
}

function AccountRows({ setTooltipMessage }: Telling) {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const navigation = useAppNavigation()
  const user = useAppSelector(selectCurrentUser)
  // Falls back to an empty string so that the copy handler and Value below get a string even when
  // the store holds no UUID.
  const uuid = useAppSelector((state) => state.auth.uuid) ?? ''
  const ivCode = useMemoizedAppSelector(makeSelectCurrentUserSelfIVCode)
  // Takes the success and failure handlers in one then call, so the message appears only after the
  // clipboard write resolves. A rejected write is logged and leaves the tooltip as it was.
  const copy = (text: string, message: string) =>
    copyToClipboard(text).then(() => setTooltipMessage(message), Logger.warn)

  // Without a current user the first row swaps its copy action for a login button; the remaining
  // rows stay the same. The cert row calls generateIVCert inside the handler, so each press
  // generates again instead of reusing a value from render.
  return (
    <>
      {user ? (
        <DataRow title="User" onPress={() => copy(user.id, 'Copied user ID')}>
          <Value text={`(${user.name}) ${user.id}`} />
        </DataRow>
      ) : (
        <DataRow title="User">
          <TextButton
            kind="filledPrimary"
            size="small"
            title={t('common:login')}
            onPress={() => navigation.push('SignIn')}
          />
        </DataRow>
      )}
      <DataRow title="UUID" onPress={() => copy(uuid, 'Copied UUID')}>
        <Value text={uuid} />
      </DataRow>
      <DataRow title="IV code">
        <Value text={ivCode} />
      </DataRow>
      <DataRow title="Regenerate IV cert" onPress={() => dispatch(updateIVCert(generateIVCert()))} />
      <DataRow title="App Version">
        <Value text={`${deviceInfo.appVersion}-${deviceInfo.buildNumber}`} />
      </DataRow>
    </>
  )
}

/**
 * Keeps a value on a single line. Together with flexShrink in its style, a long ID gives way to
 * the row title by being cut short instead of wrapping.
 */
const Value = ({ text }: { text?: string }) => (
  <Text typography="p2" color="mediumGray" numberOfLines={1} style={styles.value}>
    {text}
  </Text>
)

/**
 * Builds the tooltip body from the version response, with a blank line between entries. The fields
 * go in through template strings, so one that is undefined would read as the word "undefined".
 */
const describeVersion = ({ branch, pr, date, vendaroEndpoint }: api.VersionResponse) =>
  [
    `Lorvex API branch: ${branch}`,
    `Lorvex API PR: ${pr}`,
    `API build date: ${date}`,
    `Vendaro API endpoint: ${vendaroEndpoint}`,
  ].join('\n        \n')

function BackendRows({ setTooltipMessage }: Telling) {
  const dispatch = useAppDispatch()
  const { LORVEX_ENDPOINT, LORVEX_STAGING_ENDPOINT } = buildSettings
  // An exact match with the staging endpoint. Any other base URL, not just the production one,
  // shows the switch as off.
  const isStaging = useAppSelector((state) => state.debug.lorvexBaseUrl === LORVEX_STAGING_ENDPOINT)

  // Awaits the dispatched action instead of unwrapping it, so a failed request does not throw
  // here. Every outcome other than fulfilled gives the same "PR not found" text, including
  // failures that have nothing to do with the PR number.
  async function checkVersion() {
    const outcome = await dispatch(getVersion())
    setTooltipMessage(getVersion.fulfilled.match(outcome) ? describeVersion(outcome.payload) : 'PR not found')
  }
  // Takes the place of the Reset button in both PR rows. Both run the same request, which takes no
  // argument from the row; the numbers themselves are stored by the rows as they are typed.
  const check = { title: 'Check', onPress: checkVersion }

  return (
    <>
      <SettingTextRow title="Lorvex API PR" setting="lorvexApiPrNumber" placeholder="000" action={check} />
      <SettingTextRow title="Vendaro API PR" setting="vendaroApiPrNumber" placeholder="000" action={check} />
      <SwitchRow
        title="Use staging API"
        value={isStaging}
        onValueChange={(isOn) => dispatch(updateLorvexBaseUrl(isOn ? LORVEX_STAGING_ENDPOINT : LORVEX_ENDPOINT))}
      />
      <SettingSwitchRow title="Use JSON for Accept header" setting="useJSONForAcceptHeader" />
      <SettingSwitchRow title="Use JSON for Content-Type header" setting="useJSONForContentTypeHeader" />
      <SettingTextRow title="IP Address" setting="ipAddress" placeholder="0.0.0.0" />
      <ScreenRow title="Debug Microservices" route="DebugMicroservices" />
    </>
  )
}

function LinkRows() {
  const deepLinks = useDeepLinking('DeeplinkRowContent')
  const scheme = useURLScheme()
  const { openURL } = useWeb()
  const { showToast } = useToast()
  // Stands in for a real upload: the toast merely proves that the URL scheme handler reached its
  // callback.
  const onUploadImage = () => showToast('UploadImage Callback invoked')

  // Each row keeps its own text and passes it on when the button is pressed. The scheme handler
  // takes an object, so its URL is wrapped together with the callback, while the other two
  // handlers receive the bare string.
  return (
    <>
      <LinkRow title="Deeplink" buttonTitle="Send" onSend={deepLinks.handle} />
      <LinkRow title="URL Scheme" buttonTitle="Send" onSend={(url) => scheme.handle({ url, onUploadImage })} />
      <LinkRow title="Open URL" buttonTitle="Open" onSend={openURL} />
    </>
  )
}

function ToolRows() {
  return (
    <>
      <SettingSwitchRow title="Enable event logger" setting="eventLoggerEnabled" />
      <SettingSwitchRow title="Report errors to Sentry (dev builds only)" setting="isErrorReportingEnabled" />
      <SettingSwitchRow title="Skip Venmo App" setting="skipVenmoAppEnabled" />
      <SettingSwitchRow title="Enable performance tooling" setting="isPerformanceToolingEnabled" />
      <ScreenRow title="Experiments" route="DebugExperiments" />
      <ScreenRow title="All storage data" route="ClearStorage" />
    </>
  )
}

function TrialRows() {
  const dispatch = useAppDispatch()
  // Goes to the store by way of the app's global exception handling: it dispatches an unsupported
  // version error as if the backend had sent one, instead of opening the store itself.
  const requireUpdate = () => dispatch(hookGlobalException(new api.Error({ code: api.Error.Code.UNSUPPORTED_VERSION })))

  // Runs from a press handler, not during render, so React error boundaries do not catch it and it
  // surfaces as an uncaught JS error. The time in the message helps to tell one test from another.
  function throwUncaught() {
    throw new Error(`Exception test ${new Date().toUTCString()}`)
  }

  return (
    <>
      <ScreenRow title="Global exceptions" route="DebugGlobalExceptions" />
      <DataRow title="Open App/Play Store" onPress={requireUpdate} />
      <DataRow title="Crash app" onPress={nativeCrash} />
      <DataRow title="JS Runtime Exception" onPress={throwUncaught} />
      <DataRow title="In-App Review" onPress={() => requestStoreReview().catch(Logger.warn)} />
    </>
  )
}

/**
 * Limited to routes that take no params, which is what lets ScreenRow push a route by name alone.
 * A route that needs params does not fit here.
 */
type ToolRoute = 'ClearStorage' | 'DebugMicroservices' | 'DebugGlobalExceptions' | 'DebugExperiments'

function ScreenRow({ title, route }: { title: string; route: ToolRoute }) {
  const navigation = useAppNavigation()
  return (
    <DataRow title={title} onPress={() => navigation.push(route)}>
      <Icon kind="right_24" color={colors.mediumGray} style={styles.arrow} />
    </DataRow>
  )
}

/**
 * The negative end margin shifts the arrow icon outwards by spacings.tiny.
 */
const styles = StyleSheet.create({
  value: { flexShrink: 1 },
  arrow: { marginEnd: -spacings.tiny },
})
