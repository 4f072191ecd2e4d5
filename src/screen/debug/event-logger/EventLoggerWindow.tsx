import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { FlatList, StyleSheet, View } from 'react-native'
import { toJSONString } from '@/core/api/messageJSON'
import { switchSettings } from '@/core/debug/debugOperations'
import { clearTrackRequests } from '@/core/debug/debugSlice'
import { useAppDispatch, useAppSelector } from '@/core/store/hooks'
import { colors, PlatformPressable, Switch, spacings, Text, TextButton } from '@/design'
import type { api } from '@/schema/api'
import { indexAsKey } from '@/util/lists'
import { FloatingContainer } from './FloatingContainer'

const WIDTH = 300
const HEIGHT = 260
const SUBTLE = { kind: 'textSubtle', size: 'small', omitPadding: true } as const

export function EventLoggerWindow() {
  const { t } = useTranslation()
  const dispatch = useAppDispatch()
  const requests = useAppSelector((state) => state.debug.trackRequests)
  const list = useRef<FlatList<api.TrackRequest>>(null)
  const [disabled, setDisabled] = useState(false)
  const [selected, setSelected] = useState<api.TrackRequest>()

  function clear() {
    setSelected(undefined)
    dispatch(clearTrackRequests())
  }

  return (
    <FloatingContainer width={WIDTH} height={HEIGHT} disabled={disabled}>
      <View style={styles.box}>
        <View style={styles.header}>
          <TextButton
            {...SUBTLE}
            title="Hide"
            onPress={() => dispatch(switchSettings.eventLoggerEnabled.update(false))}
          />
          <Text typography="p3">{' | '}</Text>
          <TextButton {...SUBTLE} title="Clear" onPress={clear} />
          <Text typography="p3">{t('debug:event-logger-scroll')}</Text>
          <Switch accessibilityLabel={t('debug:event-logger-scroll')} value={disabled} onValueChange={setDisabled} />
        </View>
        <FlatList
          ref={list}
          inverted
          data={requests}
          keyExtractor={indexAsKey}
          scrollEnabled={disabled}
          renderItem={({ item }) => (
            <PlatformPressable style={styles.row} onPress={() => setSelected(item === selected ? undefined : item)}>
              <Text typography="p3">{item.eventId}</Text>
            </PlatformPressable>
          )}
          onContentSizeChange={(_, offset) => list.current?.scrollToOffset({ offset })}
          onScroll={() => setSelected(undefined)}
        />
      </View>
      {selected && (
        <View style={styles.record}>
          <Text typography="p4">{toJSONString(selected)}</Text>
        </View>
      )}
    </FloatingContainer>
  )
}

const styles = StyleSheet.create({
  box: { height: HEIGHT, borderWidth: 2, borderColor: colors.mediumGray, backgroundColor: colors.paperWhite },
  header: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    alignItems: 'center',
    gap: spacings.xxSmall,
    padding: spacings.tiny,
  },
  row: { paddingHorizontal: spacings.tiny, paddingVertical: spacings.micro },
  record: {
    marginTop: -spacings.small,
    marginStart: spacings.small,
    padding: spacings.micro,
    borderWidth: 1,
    borderColor: colors.mediumGray,
    backgroundColor: colors.white,
  },
})
