import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import {
  colors,
  Icon,
  IconButton,
  type IconKind,
  Illustration,
  Modal,
  type ModalProps,
  spacings,
  Text,
  TextButton,
  TopAppBar,
  useGrids,
} from '@/design'
import movers from '@/design/art/furniture-movers.svg'

type Description = { description: string; icon: IconKind }

type Props = Pick<ModalProps, 'ref' | 'isVisible'> & {
  title: string
  descriptionItems: Description[]
  buttonText: string
  onButtonClick: () => void
  onClose: () => void
}

export function LocalDeliveryHowItWorksModal(props: Props) {
  const { ref, isVisible, title, descriptionItems, buttonText, onButtonClick, onClose } = props
  const { t } = useTranslation()
  const { margin } = useGrids()
  const { bottom } = useSafeAreaInsets()

  return (
    <Modal ref={ref} isVisible={isVisible} style={styles.modal} onBackButtonPress={onClose}>
      <TopAppBar
        hidesDivider
        start={
          <IconButton
            type={{ name: 'iconOnly' }}
            iconKind="close_24"
            iconColor={colors.darkGray}
            accessibilityLabel={t('accessibility:close')}
            onPress={onClose}
          />
        }
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingHorizontal: margin, paddingBottom: bottom + spacings.xSmall }]}
      >
        <View style={styles.top}>
          <Text typography="h3" accessibilityRole="header">
            {title}
          </Text>
          <Illustration source={movers} style={styles.picture} />
          {descriptionItems.map((item) => (
            <DescriptionListItem key={item.description} {...item} />
          ))}
        </View>
        <TextButton kind="filledGray" title={buttonText} onPress={onButtonClick} />
      </ScrollView>
    </Modal>
  )
}

function DescriptionListItem({ description, icon }: Description) {
  return (
    <View style={styles.row}>
      <Icon kind={icon} color={colors.mediumGray} />
      <Text typography="p2" style={styles.description}>
        {description}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  modal: { backgroundColor: colors.white },
  content: { flexGrow: 1, justifyContent: 'space-between', gap: spacings.standard, paddingTop: spacings.tiny },
  top: { gap: spacings.small },
  picture: { width: '100%', aspectRatio: 1.5, borderRadius: 4, backgroundColor: colors.primaryHighlight },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: spacings.small },
  description: { flex: 1 },
})
