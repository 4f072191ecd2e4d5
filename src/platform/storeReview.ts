import { isAvailableAsync, requestReview, storeUrl } from 'expo-store-review'

export async function requestStoreReview() {
  if (await isAvailableAsync()) await requestReview()
}

/** The app's page in the phone's store. */
export const getStoreUrl = async () => storeUrl() ?? undefined
