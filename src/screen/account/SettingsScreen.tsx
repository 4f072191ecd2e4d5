/*
 * Renders the sections that useSettings supplies, each as a title over its rows, followed by the
 * app version and a sign-out row. The hook owns the rows' handlers and askToSignOut; the code here
 * translates the titles and lays the rows out.
 */
import { Fragment } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { selectCurrentUserID } from '@/core/store/authSlice'
import { useAppSelector } from '@/core/store/hooks'
import { Divider, ListDivider, ListItem, SectionTitle, spacings, Text } from '@/design'
import { deviceInfo } from '@/platform/device'
import { SettingsRow } from './SettingsRow'
import { useSettings } from './useSettings'

export function SettingsScreen() {
  const { t } = useTranslation()
  const { bottom } = useSafeAreaInsets()
  const { sections, askToSignOut } = useSettings()
  // Draws nothing without a current user ID. The check comes after the other hooks, since
  // returning above them would change the number of hooks between renders.
  if (!useAppSelector(selectCurrentUserID)) return null

  // Titles are translation keys that double as React keys, so they must be unique among the
  // sections and within each section. A divider precedes each row but the first: three rows get
  // two.
  return (
    <ScrollView contentContainerStyle={{ paddingBottom: bottom + spacings.xSmall }}>
      {sections.map((section) => (
        <Fragment key={section.title}>
          <SectionTitle title={t(section.title)} />
          {section.rows.map(({ title, onPress }, index) => (
            <Fragment key={title}>
              {index > 0 && <ListDivider />}
              <SettingsRow title={t(title)} onPress={onPress} />
            </Fragment>
          ))}
        </Fragment>
      ))}
      <ListDivider />
      <ListItem
        bodyContent={<Text typography="p2">{t('settings:version')}</Text>}
        endContent={
          <Text typography="p2" color="mediumGray">
            {deviceInfo.appVersion}
          </Text>
        }
        style={styles.version}
      />
      <Divider width="thick" />
      <SettingsRow title={t('settings:sign-out')} hasArrow={false} onPress={askToSignOut} />
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  version: { paddingVertical: spacings.xSmall },
})
