import type { FlatListProps } from 'react-native'

/** The `renderScrollComponent` of a list inside a list. Phones need none of ours. */
export const renderNestedListFrame: FlatListProps<unknown>['renderScrollComponent'] = undefined
