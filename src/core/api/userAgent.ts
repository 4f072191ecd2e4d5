import { createAppSelector } from '@/core/store/createAppSelector'
import type { AppState } from '@/core/store/types'
import { deviceInfo } from '@/platform/device'

export const makeUserAgentSelector = () =>
  createAppSelector('makeUserAgentSelector', [(state: AppState) => state.system.localization.locale], (locale) => {
    const { appVersion, system, model } = deviceInfo
    // A header can only hold plain characters, a model's name any.
    return `Vendaro/${appVersion} (${system}; ${model}; ${locale})`.replace(/[^ -~]/g, '')
  })
