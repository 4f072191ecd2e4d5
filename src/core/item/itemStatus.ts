import { api } from '@/schema/api'

export const isItemStatusSold = (status: api.Item.Status | undefined) =>
  status === api.Item.Status.TRADING || status === api.Item.Status.SOLD_OUT
