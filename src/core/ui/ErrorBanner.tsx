import { useCallback } from 'react'
import { StyleSheet, View } from 'react-native'
import { Banner, colors, ErrorText, Icon, spacings, type TextProps } from '@/design'

/** What is wrong in a form, where no single field is at fault. */
export function ErrorBanner({ message }: { message: string }) {
  // Kept, since a new component would be announced again.
  const body = useCallback(
    (props: TextProps) => (
      <ErrorText color="darkGray" {...props}>
        {message}
      </ErrorText>
    ),
    [message],
  )
  return (
    <View style={styles.banner}>
      <Banner start={<Icon kind="warning_filled_24" color={colors.negative} />} body={body} />
    </View>
  )
}

const styles = StyleSheet.create({
  // The banner brings margins of its own.
  banner: { margin: -spacings.xSmall },
})
