/*
 * Covers its parent with a white sheet and centers a ZeroState on it that tells of an error.
 * Translated texts stand in for a missing headline or body.
 */
import type { ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View, type ViewProps } from 'react-native'
import errorArt from '../art/error.svg'
import { Illustration } from '../image/Illustration'
import { colors } from '../tokens/colors'
import { ZERO_STATE_TOP_SIZE, ZeroState, type ZeroStateProps } from './ZeroState'

export type ErrorScreenOverlayProps = ViewProps & {
  ctaButtonProps?: ZeroStateProps['ctaButtonProps']
  errorHeadline?: string
  errorMessageBody?: string
  /** Replaces the illustration, also when it is given as nothing. */
  top?: ReactNode
}

export function ErrorScreenOverlay(props: ErrorScreenOverlayProps) {
  const { t } = useTranslation()
  // The caller's style is taken out because it goes to the inner block. The sheet's own style is
  // set after the spread, so it stays fixed.
  const { ctaButtonProps, errorHeadline, errorMessageBody, top, style, ...viewProps } = props
  // The 'in' test tells an absent top from one passed as undefined or null, which removes the
  // picture. An empty headline or body is kept, since ?? replaces only null and undefined.
  return (
    <View {...viewProps} style={styles.cover}>
      <ZeroState
        top={'top' in props ? top : <Illustration source={errorArt} size={ZERO_STATE_TOP_SIZE} />}
        headline={errorHeadline ?? t('error-screen:headline')}
        body={errorMessageBody ?? t('error-screen:body')}
        ctaButtonProps={ctaButtonProps}
        style={[styles.block, style]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  cover: { position: 'absolute', inset: 0, backgroundColor: colors.white },
  block: { height: '100%', justifyContent: 'center' },
})
