/*
 * Shows a user under a title, with avatar, name, ratings and sales read from the store by
 * `userId`, and offers two ways on. The profile opens from the title's option as well as from the
 * row, both through `openProfile`. The chat opens from a button beside the row. Either way the
 * caller's callback runs first and the navigation follows.
 */
import { useContext } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { ItemDetailContext } from '@/core/item/ItemDetailContext'
import { useNavigateToChat } from '@/core/item/useNavigateToChat'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { Pressable, SectionTitle, spacings, Text, TextButton, useGrids } from '@/design'
import type { api } from '@/schema/api'
import { Avatar } from './Avatar'
import { ItemDetailSellerReviews } from './ItemDetailSellerReviews'

type Props = {
  title: string
  userId: string
  /** The item that a chat with this user is about. */
  itemId: string
  buyerId?: string
  chatSource: api.TrackRequest.ChatSource
  /**
   * Not enough by itself: the button also stays away when `userId` is the viewer's own.
   */
  canSendMessage: boolean
  showSales?: boolean
  onMessagePress: () => void
  onProfilePress: () => void
}

/** The other side of an item or an order, with the ways to their profile and to a chat. */
export function UserSection(props: Props) {
  const { title, userId, itemId, buyerId, chatSource, canSendMessage, showSales, onMessagePress, onProfilePress } =
    props
  const { t } = useTranslation()
  const { margin } = useGrids()
  const navigation = useAppNavigation()
  const { navigateToChat } = useNavigateToChat()
  // Undefined outside an `ItemDetailContext`. The chat's `itemId` comes from the props and doesn't
  // depend on it.
  const itemDetailContextId = useContext(ItemDetailContext)?.itemDetailState.id
  // User and profile are separate entries, and either may be absent: without the user the name
  // reads as unknown, without the profile the ratings and sales are left out.
  const name = useAppSelector((state) => state.entity.users[userId]?.name)
  const profile = useAppSelector((state) => state.entity.userProfiles[userId])
  const isViewer = useAppSelector((state) => state.auth.currentUserID === userId)
  // Undefined and 0 both show nothing. The JSX below uses a ternary because `&&` would leave a
  // bare 0 outside a `Text`, which React Native doesn't accept.
  const sales = showSales ? profile?.numSellerItemsCompleted : undefined

  // `push` stacks a new profile even on top of another one, so going back returns to the former.
  function openProfile() {
    onProfilePress()
    navigation.push('PublicProfile', { userId })
  }

  function openChat() {
    onMessagePress()
    navigateToChat({ itemId, itemDetailContextId, buyerId, chatSource })
  }

  const viewProfile = (
    <TextButton kind="text" size="small" omitPadding title={t('item-detail:view-profile')} onPress={openProfile} />
  )

  // The profile's `Pressable` and the message button are siblings, so a press on the button
  // doesn't open the profile as well.
  return (
    <>
      <SectionTitle title={title} option={viewProfile} />
      <View style={[styles.row, styles.cell, { paddingHorizontal: margin }]}>
        <Pressable accessibilityRole="button" style={[styles.row, styles.profile]} onPress={openProfile}>
          <Avatar userId={userId} size="regular" />
          <View style={styles.fill}>
            <Text typography="h5" numberOfLines={1}>
              {name ?? t('common:unknown-user')}
            </Text>
            <View style={styles.facts}>
              {profile?.ratings && <ItemDetailSellerReviews ratings={profile.ratings} />}
              {sales ? (
                <Text typography="p3" color="mediumGray">
                  {t('item-detail:seller.sales', { count: sales })}
                </Text>
              ) : null}
            </View>
          </View>
        </Pressable>
        {canSendMessage && !isViewer && (
          <TextButton kind="filledGray" size="small" title={t('item-detail:seller.message-short')} onPress={openChat} />
        )}
      </View>
    </>
  )
}

/**
 * `profile` claims at least 60% of the width. A button that doesn't fit into what is left wraps to
 * the next line instead of squeezing the name further.
 */
const styles = StyleSheet.create({
  // Large text sends the button below.
  cell: { flexWrap: 'wrap', paddingTop: spacings.xxSmall, paddingBottom: spacings.xSmall },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.xSmall },
  profile: { flex: 1, minWidth: '60%' },
  fill: { flex: 1 },
  facts: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacings.micro },
})
