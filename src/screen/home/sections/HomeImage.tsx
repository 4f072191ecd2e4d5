import { StyleSheet, View } from 'react-native'
import { useAppNavigation } from '@/core/navigation/useAppNavigation'
import { fromAPIButton, Image, PHONE_WIDTH_NUM_COLS, spacings, TextButton, useGrids } from '@/design'
import { api } from '@/schema/api'
import { backgroundOf } from './serverContent'

const DEFAULT_RATIO = 2

export function HomeImage({ content }: { content: api.HomeImageContent }) {
  const { imageUrl, imageWidth, imageHeight, primaryButton } = content
  const { margin, width } = useGrids()
  const aspectRatio = imageWidth > 0 && imageHeight > 0 ? imageWidth / imageHeight : DEFAULT_RATIO
  return (
    <View style={[styles.block, backgroundOf(content.backgroundColor), { padding: margin }]}>
      <Image
        source={{ uri: imageUrl }}
        urlTemplate="none"
        contentFit="contain"
        style={[styles.picture, { width: width(PHONE_WIDTH_NUM_COLS), aspectRatio }]}
      />
      {primaryButton && <Button action={content.buttonAction} button={primaryButton} />}
    </View>
  )
}

function Button({ action, button }: { action: api.HomeImageContent.Action; button: api.DesignSystem.Button }) {
  const navigation = useAppNavigation()
  const { kind = 'filledPrimary', size } = fromAPIButton(button)

  function act() {
    if (action !== api.HomeImageContent.Action.LIST) return
    navigation.navigate('ListingStack', { mode: 'new', source: { kind: 'nlo' } })
  }

  return <TextButton kind={kind} size={size} title={button.title} onPress={act} />
}

const styles = StyleSheet.create({
  block: { alignItems: 'flex-start', gap: spacings.xSmall },
  picture: { borderRadius: 8 },
})
