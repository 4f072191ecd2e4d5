import { StyleSheet } from 'react-native'
import { useHelpCenter } from '@/core/web/useHelpCenter'
import { TextButton } from '@/design'

export function HelpLink({ title, path }: { title: string; path: string }) {
  const helpCenter = useHelpCenter()
  return (
    <TextButton
      kind="text"
      size="small"
      omitPadding
      accessibilityRole="link"
      title={title}
      style={styles.link}
      onPress={() => helpCenter.openPath(path)}
    />
  )
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-start' },
})
