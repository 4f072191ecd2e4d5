import type { api } from '@/schema/api'

declare module '@/core/navigation/routes' {
  interface Routes {
    /** `itemId` names the item that it was opened from. */
    PublicProfile: { userId: string; itemId?: string }
    PublicProfileAbout: { userId: string }
    PublicProfileEncourageUpdateNotificationBottomSheet: {
      userId: string
      contents: api.EncourageNotificationConfigModalContents
      onTurnOnClicked: () => void
    }
  }
}
