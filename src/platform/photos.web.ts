import { createStandIn } from './stand-in/standIn'

const standIn = createStandIn('photos')

export const takePhoto = () =>
  standIn.ask<string | undefined>('takePhoto', undefined, { succeed: blankPhoto, cancel: () => undefined })

export const readPhotoBytes = async (uri: string): Promise<Uint8Array> =>
  new Uint8Array(await (await fetch(uri)).arrayBuffer())

export const readPhotoAsDataUrl = async (uri: string) => uri

const blankPhoto = () => document.createElement('canvas').toDataURL('image/jpeg')
