// Takes from this JavaScript engine what the phones' one lacks.
import { Platform } from 'react-native'

const KEPT_OF_INTL = ['Collator', 'DateTimeFormat', 'NumberFormat', 'getCanonicalLocales']

Reflect.deleteProperty(Array.prototype, 'toSorted')
Reflect.deleteProperty(Array, 'fromAsync')
for (const name of Object.getOwnPropertyNames(Intl))
  if (!KEPT_OF_INTL.includes(name)) Reflect.deleteProperty(Intl, name)
for (const name of ['localStorage', 'sessionStorage']) Reflect.deleteProperty(globalThis, name)

if (Platform.OS === 'ios') {
  Reflect.deleteProperty(Intl.NumberFormat.prototype, 'formatToParts')
  Intl.NumberFormat = new Proxy(Intl.NumberFormat, {
    construct(NumberFormat, [locales, options]) {
      if (options?.notation === 'compact') throw new RangeError('iOS has no compact numbers')
      return new NumberFormat(locales, options)
    },
  })
}
