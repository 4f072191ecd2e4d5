/*
 * Draws the inside of a toast: icon, title, message, and optionally an action and a cross. It does
 * not hide anything itself; both buttons call `onHide`, and the action is handed over as an
 * argument rather than run on the spot. `ToastBody` is the same look without the buttons.
 */
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { colors, Icon, IconButton, spacings, Text, TextButton, testIDs } from '@/design'
import type { ToastAction, ToastData } from './toastContext'

type ContentProps = { title?: string; message: string }
type Props = ContentProps & Pick<ToastData, 'icon'>
/**
 * `thenRun` is the action the receiver of `onHide` is given to run; the cross passes none.
 */
type InternalProps = ContentProps & ToastData & { onHide?: (thenRun?: ToastAction) => void }

/** The look of a text toast, for callers that hand `showToast` a node. */
export function ToastBody({ icon, title, message }: Props) {
  // Passes no `cta`, `close` or `onHide`, so this variant shows no buttons.
  return <ToastBodyInternal icon={icon} title={title} message={message} />
}

/**
 * The arrow functions around `onHide` matter: passed directly, it would receive the press event as
 * `thenRun`. Without `onHide` a press does nothing.
 */
export function ToastBodyInternal({ icon, title, message, cta, close, onHide }: InternalProps) {
  const { t } = useTranslation()
  return (
    <View testID={testIDs.components.toast.body.ID} style={styles.body}>
      {icon && <Icon kind={icon.kind} color={icon.color} style={styles.icon} />}
      <ToastContent title={title} message={message} />
      {cta && (
        <TextButton
          kind="textPrimaryLight"
          size="small"
          omitPadding
          title={cta.label}
          style={styles.cta}
          onPress={() => onHide?.(cta.onPress)}
        />
      )}
      {close && (
        <IconButton
          type={{ name: 'iconOnly', size: 'small' }}
          iconKind="close_16"
          iconColor={colors.white}
          accessibilityLabel={t('accessibility:close')}
          testID={testIDs.components.toast.closeButton.ID}
          style={styles.close}
          onPress={() => onHide?.()}
        />
      )}
    </View>
  )
}

/**
 * The choice between the title and `null` also covers an empty title; `title &&` would leave an
 * empty string directly inside a `View`, which takes no bare text.
 */
function ToastContent({ title, message }: ContentProps) {
  return (
    <View style={styles.content}>
      {title ? (
        <Text typography="h5" color="white">
          {title}
        </Text>
      ) : null}
      <Text typography="p3" color="white">
        {message}
      </Text>
    </View>
  )
}

/**
 * `content` takes the width the others leave, so long text wraps and the buttons stay at the end
 * of the row.
 */
const styles = StyleSheet.create({
  body: {
    flexDirection: 'row',
    alignItems: 'center',
    marginVertical: spacings.micro,
    paddingVertical: spacings.xxSmall,
    paddingStart: spacings.small,
    paddingEnd: spacings.tiny,
  },
  icon: { marginEnd: spacings.tiny },
  content: { flex: 1, marginEnd: spacings.tiny },
  cta: { marginHorizontal: spacings.tiny },
  close: { marginStart: spacings.standard, marginEnd: spacings.xSmall },
})
