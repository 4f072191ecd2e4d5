import { useWeb } from '@/core/web/useWeb'
import { AttributedString, type AttributedStringProps } from '@/design'

/** A line of the backend's whose links open as web pages. */
export function LinkedMessage(props: AttributedStringProps) {
  const { openURL } = useWeb()
  function openLink(index: number) {
    const url = props.value.links[index]?.url
    if (url) openURL(url)
  }
  return <AttributedString typography="p3" onLinkPress={openLink} {...props} />
}
