import { api } from '@/schema/api'

type MethodRow = api.NotificationDeliveryMethodDisplayRow
type MethodStatus = api.NotificationDeliveryMethod.Status

const statusesByType = <Status>(entries: { type: number; status: Status }[]) =>
  new Map(entries.map(({ type, status }) => [type, status]))

export function updateNotificationSettingCategories(
  categories: api.NotificationSettingCategory[],
  settings: Pick<api.NotificationSetting, 'type' | 'status'>[],
) {
  const statuses = statusesByType(settings)

  function updateRow(row: api.NotificationSettingDisplayRow) {
    const status = row.setting ? statuses.get(row.setting.type) : undefined
    if (status === undefined) return row
    const setting = new api.NotificationSetting({ ...row.setting, status })
    return new api.NotificationSettingDisplayRow({ ...row, setting })
  }
  const updateTopic = (topic: api.NotificationSettingTopic) =>
    new api.NotificationSettingTopic({ ...topic, settingDisplayRows: topic.settingDisplayRows.map(updateRow) })

  return categories.map(
    (category) => new api.NotificationSettingCategory({ ...category, topics: category.topics.map(updateTopic) }),
  )
}

const withStatus = (row: MethodRow, status: MethodStatus | undefined) =>
  new api.NotificationDeliveryMethodDisplayRow({
    ...row,
    deliveryMethod: new api.NotificationDeliveryMethod({ ...row.deliveryMethod, status }),
  })

export function updateDeliveryMethodCategory(
  category: api.NotificationDeliveryMethodCategory,
  methods: api.NotificationDeliveryMethod[],
) {
  const statuses = statusesByType(methods)
  const displayRows = category.displayRows.flatMap((row) =>
    row.deliveryMethod ? [withStatus(row, statuses.get(row.deliveryMethod.type))] : [],
  )
  return new api.NotificationDeliveryMethodCategory({ ...category, displayRows })
}

export const updateDeliveryMethodDisplayRowsStatus = (
  rows: MethodRow[],
  types: api.NotificationDeliveryMethod.Type[],
  status: MethodStatus,
) => rows.map((row) => (row.deliveryMethod && types.includes(row.deliveryMethod.type) ? withStatus(row, status) : row))

export const findSetting = (layout: api.NotificationSettingsLayout | undefined, type: api.NotificationSetting.Type) =>
  layout?.categories
    .flatMap(({ topics }) => topics)
    .flatMap(({ settingDisplayRows }) => settingDisplayRows)
    .find(({ setting }) => setting?.type === type)?.setting
