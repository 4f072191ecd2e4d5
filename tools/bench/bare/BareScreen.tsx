// What Home's start is measured against: the same kit with nothing on it but one picture.
import { registerRootComponent } from 'expo'
import { Image } from 'expo-image'

const source = `${globalThis.LOCAL_BACKEND_ORIGIN}/img/photo/1f4f7/plain/0/front.webp`

registerRootComponent(() => <Image source={source} style={{ width: 114, height: 114 }} />)
