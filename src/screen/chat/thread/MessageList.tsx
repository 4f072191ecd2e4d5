import { type ComponentType, memo, type ReactElement, useCallback, useEffect, useRef, useState } from 'react'
import { FlatList, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { Boundary } from '@/core/ui/Boundary'
import { NextPageFooter } from '@/core/ui/list/NextPageFooter'
import { RefreshControl, spacings, testIDs, useGrids } from '@/design'
import { itemIdAsKey } from '@/util/lists'
import { useAutoUpdatedRef } from '@/util/useAutoUpdatedRef'
import type { ChatScreenState } from '../state/thread'

export type MessageProps<Message> = { message: Message; style?: StyleProp<ViewStyle> }

type Props<Message> = {
  /** Newest first. */
  messages: Message[] | undefined
  screenState: ChatScreenState | undefined
  hasOlder: boolean
  hasPagingFailed: boolean
  /** Where a few messages stand. */
  align: 'top' | 'bottom'
  Row: ComponentType<MessageProps<Message>>
  rowStyle: StyleProp<ViewStyle>
  empty: ReactElement
  onLoadOlder: () => void
  onRefresh?: () => void
}

/** In screens, of which one is visible. */
const MOUNTED_HEIGHT = 7

// The kit's own list: in the browser no other turns the mouse wheel round when it is inverted.
export function MessageList<Message extends { id: string | number }>(props: Props<Message>) {
  const { messages, screenState, hasOlder, hasPagingFailed, align, Row, rowStyle, empty, onLoadOlder, onRefresh } =
    props
  const { margin } = useGrids()
  const list = useRef<FlatList<Message>>(null)
  const isIdle = screenState === 'IDLE'
  const newestId = messages?.[0]?.id
  const hasMessages = newestId !== undefined
  const askForOlder = useWhenIdle(isIdle, () => hasOlder && onLoadOlder())

  useEffect(() => {
    if (newestId !== undefined) list.current?.scrollToOffset({ offset: 0, animated: false })
  }, [newestId])

  const renderItem = useCallback(
    ({ item }: { item: Message }) => <MemoizedRow Row={Row} message={item} style={rowStyle} />,
    [Row, rowStyle],
  )

  return (
    <FlatList
      ref={list}
      testID={testIDs.chatScreen.messageList.ID}
      data={messages}
      inverted={hasMessages}
      keyExtractor={itemIdAsKey}
      renderItem={renderItem}
      windowSize={MOUNTED_HEIGHT}
      ListEmptyComponent={empty}
      ListFooterComponent={hasOlder ? <NextPageFooter hasFailed={hasPagingFailed} onRetry={askForOlder} /> : undefined}
      refreshControl={
        onRefresh && (
          <RefreshControl refreshing={screenState === 'MANUAL_REFRESHING'} onRefresh={isIdle ? onRefresh : undefined} />
        )
      }
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={[
        styles.content,
        hasMessages && { paddingHorizontal: margin, paddingVertical: spacings.tiny },
        align === 'top' && styles.atTop,
      ]}
      onEndReachedThreshold={0.5}
      onEndReached={() => hasOlder && !hasPagingFailed && screenState !== 'PAGING' && askForOlder()}
    />
  )
}

/** A list reports its end only once, so a report that comes during a reload has to wait for it. */
function useWhenIdle(isIdle: boolean, action: () => void) {
  const [isAsked, setIsAsked] = useState(false)
  const latest = useAutoUpdatedRef(action)
  useEffect(() => {
    if (!isAsked || !isIdle) return
    setIsAsked(false)
    latest.current()
  }, [isAsked, isIdle, latest])
  return () => setIsAsked(true)
}

function MessageRow<Message>({ Row, ...props }: MessageProps<Message> & { Row: ComponentType<MessageProps<Message>> }) {
  return (
    <View testID={testIDs.chatScreen.message.ID}>
      <Boundary resetKey={props.message}>
        <Row {...props} />
      </Boundary>
    </View>
  )
}

const MemoizedRow = memo(MessageRow) as typeof MessageRow

const styles = StyleSheet.create({
  content: { flexGrow: 1 },
  // The end of an inverted list is its top.
  atTop: { justifyContent: 'flex-end' },
})
