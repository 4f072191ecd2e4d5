import { useCallback, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { selectInvitationCodeInEffect } from '@/core/account/invitationSlice'
import { useAppSelector } from '@/core/store/hooks'
import {
  colors,
  Divider,
  Icon,
  IconButton,
  PlatformPressable,
  PopoverMode,
  PopoverPlacement,
  spacings,
  Text,
  Tooltip,
} from '@/design'

export function InvitationCodeRow({ onPress }: { onPress: () => void }) {
  const { t } = useTranslation()
  const code = useAppSelector(selectInvitationCodeInEffect)
  const [isHelpOpen, setIsHelpOpen] = useState(false)
  const closeHelp = useCallback(() => setIsHelpOpen(false), [])
  const label = code ? t('sign-in:invite-code-applied', { code }) : t('sign-in:have-invite-code')
  const help = { name: 'find-out-more', label: t('accessibility:find-out-more') }

  return (
    <View style={styles.fullBleed}>
      <Divider />
      <View style={styles.row}>
        {/* It lies behind the row's content, because a button can't hold the help button. */}
        <PlatformPressable
          accessibilityLabel={label}
          accessibilityActions={code ? [{ name: 'activate' }] : [{ name: 'activate' }, help]}
          style={StyleSheet.absoluteFill}
          onAccessibilityAction={({ nativeEvent }) =>
            nativeEvent.actionName === help.name ? setIsHelpOpen(true) : onPress()
          }
          onPress={() => onPress()}
        />
        <View aria-hidden style={styles.label}>
          <Text typography="p2">{label}</Text>
        </View>
        {!code && (
          <Tooltip
            isVisible={isHelpOpen}
            body={t('sign-in:invite-code-help')}
            placement={PopoverPlacement.TOP}
            mode={PopoverMode.RN_MODAL}
            onRequestClose={closeHelp}
          >
            <IconButton
              type={{ name: 'iconOnly', size: 'small' }}
              iconKind="help_filled_16"
              iconColor={colors.mediumGray}
              accessibilityLabel={help.label}
              onPress={() => setIsHelpOpen(true)}
            />
          </Tooltip>
        )}
        <View style={styles.arrow}>
          <Icon kind="right_24" color={colors.lightGray} />
        </View>
      </View>
      <Divider />
    </View>
  )
}

const styles = StyleSheet.create({
  fullBleed: { marginHorizontal: -spacings.xSmall },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacings.micro, padding: spacings.xSmall },
  // The help button stays off the middle of the row and off its arrow, where people press.
  label: { flex: 1, pointerEvents: 'none' },
  arrow: { marginStart: spacings.xxSmall, marginEnd: -spacings.tiny, pointerEvents: 'none' },
})
