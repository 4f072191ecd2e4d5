import { type ComponentProps, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { openRoute } from '@/core/navigation/openRoute'
import { colors, IconButton, PopoverMode, PopoverPlacement, spacings, Text, TextButton, Tooltip } from '@/design'

type Props = Pick<ComponentProps<typeof Tooltip>, 'isVisible' | 'from'> & { onClose: () => void }

export function ItemDetailCommentsInputTooltip({ isVisible, from, onClose }: Props) {
  const { t } = useTranslation()
  const wantsToSignIn = useRef(false)

  function getStarted() {
    wantsToSignIn.current = true
    onClose()
  }

  // The bubble has a window of its own, which would lie over the sign-in.
  function signInIfWanted() {
    if (wantsToSignIn.current) openRoute('SignIn')
    wantsToSignIn.current = false
  }

  const body = (
    <View style={styles.body}>
      <View style={styles.top}>
        <Text typography="p3" color="white" style={styles.text}>
          {t('public-comments:login-sign-up-start-conversation')}
        </Text>
        <IconButton
          type={{ name: 'iconOnly', size: 'small' }}
          iconKind="close_16"
          iconColor={colors.white}
          accessibilityLabel={t('common:close')}
          onPress={onClose}
        />
      </View>
      <TextButton kind="filledPrimary" title={t('public-comments:get-started')} onPress={getStarted} />
    </View>
  )

  return (
    <Tooltip
      isVisible={isVisible}
      from={from}
      placement={PopoverPlacement.TOP}
      mode={PopoverMode.RN_MODAL}
      timeout={0}
      body={body}
      onRequestClose={onClose}
      onCloseComplete={signInIfWanted}
    />
  )
}

const styles = StyleSheet.create({
  body: { width: 288, gap: spacings.xxSmall },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: spacings.xxSmall },
  text: { flex: 1 },
})
