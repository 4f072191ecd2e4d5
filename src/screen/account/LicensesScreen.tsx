/*
 * Lists the entries of a bundled JSON file in a virtualized list, each as a heading over its body
 * text, with a spacer between neighbours and the bottom safe area added to the padding.
 */
import { FlatList, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Spacer, spacings, Text, useHorizontalPadding } from '@/design'
import licenses from './generated/licenses.json'

type LicenseEntry = { name: string; body: string }

export function LicensesScreen() {
  const { bottom } = useSafeAreaInsets()
  // Keys are positions, so entries with equal names do not clash; the data is a static import and
  // keeps its order.
  return (
    <FlatList
      data={licenses}
      keyExtractor={(_, index) => String(index)}
      renderItem={({ item }) => <License value={item} />}
      ItemSeparatorComponent={Separator}
      contentContainerStyle={[
        useHorizontalPadding(),
        { paddingTop: spacings.tiny, paddingBottom: bottom + spacings.xSmall },
      ]}
    />
  )
}

function License({ value }: { value: LicenseEntry }) {
  return (
    <View>
      <Text typography="h4" accessibilityRole="header">
        {value.name}
      </Text>
      <Spacer spacing="tiny" />
      <Text typography="p3">{value.body}</Text>
    </View>
  )
}

const Separator = () => <Spacer spacing="small" />
