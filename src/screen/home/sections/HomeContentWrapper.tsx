import type { ReactNode } from 'react'
import { View } from 'react-native'
import { SectionTitle } from '@/design'

type Props = { title?: ReactNode; info?: ReactNode; option?: ReactNode; testID?: string; children: ReactNode }

export function HomeContentWrapper({ title, info, option, testID, children }: Props) {
  return (
    <View>
      {title !== undefined && <SectionTitle title={title} info={info} option={option} titleTestID={testID} />}
      {children}
    </View>
  )
}
