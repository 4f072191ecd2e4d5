/*
 * Bars shown on the listing form: a dismissible link to the seller's drafts, a notice that blocks
 * editing while an authentication is under way, and a plain notice for an item whose
 * authentication was approved. What shows follows from the store and the listing context, and a
 * banner with nothing to say renders null. The draft bar's closed flag is local state, so a fresh
 * mount shows the bar again.
 */
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useListingContext } from '@/core/listing/listingContext'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { useAppSelector } from '@/core/store/hooks'
import { animateNextLayout, colors, IconButton, PlatformPressable, spacings, Text, withOpacity } from '@/design'
import { useAuthenticationInProcess, useIsAuthenticatedItem } from '../hooks/useListingForm'
import { ListingFooter } from '../submit/ListingFooter'

/**
 * Needs a form in 'new' mode and at least one draft. The hooks stand above the early return,
 * because React needs them to run in the same order on every render.
 */
export function ListingDraftBanner() {
  const { t } = useTranslation()
  const navigation = useAppNavigation()
  const { args } = useListingContext()
  const count = useAppSelector((state) => state.listing.draft.numberOfItems)
  const [isClosed, setIsClosed] = useState(false)
  if (args.mode !== 'new' || count === 0 || isClosed) return null

  function close() {
    // Requested before the state change, so that the layout pass which removes the bar is the one
    // to be animated.
    animateNextLayout()
    setIsClosed(true)
  }

  return (
    <View style={[styles.bar, styles.row]}>
      <PlatformPressable
        style={[styles.label, styles.fill]}
        onPress={() => navigation.push('ListingDraftList', { navigationSource: 'listings' })}
      >
        <Text typography="h6" color="white">
          {t('listing:draft-banner-label', { count })}
        </Text>
      </PlatformPressable>
      <IconButton
        type={{ name: 'iconOnly', size: 'small' }}
        iconKind="close_16"
        iconColor={colors.white}
        accessibilityLabel={t('accessibility:close')}
        style={styles.close}
        onPress={close}
      />
    </View>
  )
}

/** Keeps fingers off the form: its overlay fills the container in which the banner stands. */
export function AuthenticationInProcessBanner() {
  const { t } = useTranslation()
  // The step doubles as the last part of the translation key: 'wait-payment' reads
  // `listing:in-process.wait-payment`. A new step therefore needs a text of its own.
  const step = useAuthenticationInProcess()
  if (!step) return null
  return (
    <>
      <Notice text={t(`listing:in-process.${step}`)} />
      <View style={styles.overlay}>
        <View style={styles.panel}>
          <ListingFooter />
        </View>
      </View>
    </>
  )
}

export function EditAuthenticatedItemBanner() {
  const { t } = useTranslation()
  return useIsAuthenticatedItem() ? <Notice text={t('listing:edit-authenticated-item-banner')} /> : null
}

/**
 * Its zIndex of 2 lifts it over the blocking overlay, which has 1, so the text stays undimmed.
 */
function Notice({ text }: { text: string }) {
  return (
    <View style={[styles.bar, styles.label, styles.aboveOverlay]}>
      <Text typography="h6" color="white">
        {text}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  bar: { backgroundColor: colors.darkGray },
  row: { flexDirection: 'row', alignItems: 'center' },
  label: { paddingVertical: spacings.xxSmall, paddingHorizontal: spacings.xSmall },
  close: { marginEnd: spacings.xxSmall },
  aboveOverlay: { zIndex: 2 },
  overlay: {
    position: 'absolute',
    inset: 0,
    zIndex: 1,
    justifyContent: 'flex-end',
    backgroundColor: withOpacity(colors.black, 0.5),
  },
  panel: { backgroundColor: colors.white },
})
