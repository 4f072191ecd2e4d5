/*
 * Declares the read of the user's own sticker packs, which takes no argument.
 */
import { api } from '@/schema/api'
import { endpoint, get } from '../endpoint'

export const getUserStickerPacks = endpoint({
  type: 'api/stickerPacks/getUserStickerPacks',
  request: () => get('/v1/sticker_packs/get_user_owned'),
  response: () => api.GetUserStickerPacksResponse,
})
