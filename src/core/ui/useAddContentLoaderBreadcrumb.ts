/*
 * Sends breadcrumbs to Sentry under one fixed category, through an object that stays the same
 * between renders.
 */
import { addBreadcrumb } from '@/platform/sentry'

const breadcrumbs = {
  addBreadcrumb: (message: string, data?: object) =>
    addBreadcrumb({ category: 'Content loader crash debug', level: 'info', message, data }),
}

export const useAddContentLoaderBreadcrumb = () => breadcrumbs
