import { ImpactFeedbackStyle, impactAsync, NotificationFeedbackType, notificationAsync } from 'expo-haptics'
import { noop } from '@/util/values'

// A phone without a motor fails these calls, which nobody needs to know.
export const haptics = {
  lightImpact: (): void => void impactAsync(ImpactFeedbackStyle.Light).catch(noop),
  success: (): void => void notificationAsync(NotificationFeedbackType.Success).catch(noop),
}
