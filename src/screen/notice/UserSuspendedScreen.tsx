import { useTranslation } from 'react-i18next'
import { ScrollView, View } from 'react-native'
import {
  colors,
  createStyleSheetWithGridsFactory,
  fromAPIButton,
  Illustration,
  Image,
  spacings,
  Text,
  TextButton,
  useStyleSheetWithGrids,
  ZERO_STATE_TOP_SIZE,
} from '@/design'
import suspendedArt from '@/design/art/account-suspended.svg'
import { useUserSuspendedContext } from './noticeContexts'
import { useSuspensionNotice } from './useSuspensionNotice'

export function UserSuspendedScreen() {
  const { t } = useTranslation()
  const styles = useStyleSheetWithGrids(stylesFactory)
  const { suspendedReason, errorMessage } = useUserSuspendedContext().args
  const { pressButton, learnMore } = useSuspensionNotice(suspendedReason)
  const { iconUrl, subject, buttons } = suspendedReason
  const message = suspendedReason.message || errorMessage

  return (
    <ScrollView alwaysBounceVertical={false} style={styles.screen}>
      {iconUrl ? (
        <Image source={{ uri: iconUrl }} urlTemplate="none" contentFit="contain" style={styles.picture} />
      ) : (
        <Illustration source={suspendedArt} style={styles.picture} />
      )}
      <Text typography="h1" color="black" accessibilityRole="header" style={styles.title}>
        {subject || t('user-suspended:default-title')}
      </Text>
      {message ? (
        <Text typography="p2" style={styles.message}>
          {message}
        </Text>
      ) : null}
      <View style={styles.buttons}>
        {buttons.map((button, index) => {
          const { kind = 'filledPrimary', size } = fromAPIButton(button)
          return (
            <TextButton key={index} kind={kind} size={size} title={button.title} onPress={() => pressButton(index)} />
          )
        })}
        {learnMore && (
          <TextButton
            kind={buttons.length === 0 ? 'filledPrimary' : 'text'}
            title={t('user-suspended:learn-more')}
            onPress={learnMore}
          />
        )}
      </View>
    </ScrollView>
  )
}

const stylesFactory = createStyleSheetWithGridsFactory(({ margin }) => ({
  screen: { backgroundColor: colors.white },
  picture: {
    width: ZERO_STATE_TOP_SIZE,
    height: ZERO_STATE_TOP_SIZE,
    alignSelf: 'center',
    marginTop: spacings.medium,
    marginBottom: spacings.small,
  },
  title: { textAlign: 'center', marginTop: spacings.xxSmall, marginHorizontal: spacings.medium },
  message: { textAlign: 'center', marginTop: spacings.xSmall, marginHorizontal: spacings.medium },
  buttons: {
    gap: spacings.xSmall,
    marginTop: spacings.medium,
    marginBottom: spacings.xSmall,
    marginHorizontal: margin,
  },
}))
