import { ScrollView, type ScrollViewProps, StyleSheet } from 'react-native'
import { spacings } from '@/design'

/** A row that scrolls sideways from margin to margin. */
export function Strip(props: ScrollViewProps) {
  return <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row} {...props} />
}

const styles = StyleSheet.create({
  row: { gap: spacings.tiny, paddingHorizontal: spacings.xSmall },
})
