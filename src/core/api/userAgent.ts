import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import { deviceInfo } from '@/platform/device'

/** A header can only hold plain characters; the name of a model or a carrier, any. */
export const toHeaderText = (text: string) => text.replace(/[^ -~]/g, '').trim()

export const makeUserAgentSelector = () =>
  createAppSelector('makeUserAgentSelector', [(state: AppState) => state.system.localization.locale], (locale) => {
    const { appVersion, system, model } = deviceInfo
    return toHeaderText(`Vendaro/${appVersion} (${system}; ${model}; ${locale})`)
  })
