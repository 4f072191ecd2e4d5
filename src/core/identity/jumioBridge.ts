/*
 * Wraps the native Jumio SDK, which reports through events, in one promise per verification. The
 * module is initialized first, gets its colors on iOS, and is started once the listeners are in
 * place. The data of its events is untyped, so the fields are read with a check and come out as
 * null when unusable.
 */
import { Platform } from 'react-native'
import { colors } from '@/design/tokens/colors'
import { JumioMobileSDK } from '@/platform/jumio'
import type { Subscription } from '@/platform/stand-in/control'
import { isNonNullObject } from '@/util/values'

const IOS_COLORS = {
  primaryColor: colors.primary,
  primaryButtonBackground: colors.primary,
  primaryButtonForeground: colors.white,
  primaryButtonBackgroundPressed: colors.primaryLight,
  primaryButtonBackgroundDisabled: colors.mediumGray,
  bubbleCircleItemBackground: colors.lightGray,
  loadingCirclePlain: colors.primary,
  loadingCircleGradientStart: colors.primary,
  loadingCircleGradientEnd: colors.primary,
  loadingErrorCircleGradientStart: colors.primary,
  loadingErrorCircleGradientEnd: colors.primary,
  loadingCircleIcon: colors.primary,
}

/**
 * Numbers and other non-strings count as missing: { workflowId: 7 } gives null.
 */
function textAt(data: unknown, key: string) {
  const value = isNonNullObject(data) ? data[key] : undefined
  return typeof value === 'string' ? value : null
}

/** Runs one verification. It fails with the data of the module's error event, also when the user cancels. */
export async function startJumioSdk({ token, datacenter }: { token: string; datacenter: string }) {
  await JumioMobileSDK.initialize(token, datacenter)
  if (Platform.OS === 'ios') await JumioMobileSDK.setupCustomizations(IOS_COLORS)

  const subscriptions: Subscription[] = []
  try {
    const result = await new Promise((resolve, reject) => {
      // Both listeners must stand before start is called, or an event that comes at once would be
      // lost.
      subscriptions.push(
        JumioMobileSDK.addListener('EventResult', resolve),
        JumioMobileSDK.addListener('EventError', reject),
      )
      // Only a rejection of start matters here; when it resolves, the promise still waits for an
      // event.
      JumioMobileSDK.start().catch(reject)
    })
    return { workflowExecutionId: textAt(result, 'workflowId') }
  } finally {
    // Also runs after a failure, so that listeners don't pile up from one run to the next.
    for (const subscription of subscriptions) subscription.remove()
  }
}

/**
 * A failure without these fields, such as a plain Error, gives null for both.
 */
export const getJumioSdkError = (failure: unknown) => ({
  code: textAt(failure, 'errorCode'),
  message: textAt(failure, 'errorMessage'),
})

export const isRootedDevice = () => JumioMobileSDK.isRooted()
