const cropped = (side: number) => [`w=${side}`, `h=${side}`, 'fmt=webp', 'fitcrop', 'sharpen']

const urlTemplates = {
  none: [],
  smallerThumbnail: cropped(100),
  thumbnail: cropped(200),
  largerThumbnail: cropped(320),
  medium: ['w=800', 'fmt=webp'],
  larger: ['w=1200', 'fmt=webp'],
}

export type ImageUrlTemplate = keyof typeof urlTemplates

/** The address of a rendition. Only the image server knows renditions, and it is reached over HTTPS. */
export function renditionUrl(uri: string, urlTemplate: ImageUrlTemplate) {
  if (!/^https:/i.test(uri) || !URL.canParse(uri)) return uri
  const url = new URL(uri)
  const oldQuery = url.search.slice(1)
  url.search = [...urlTemplates[urlTemplate], ...(oldQuery ? [`_=${oldQuery}`] : [])].join('&')
  return url.toString()
}
