import { crc32, deflateSync } from 'node:zlib'

// Black and white drawing that needs no waiting: a route's handler can't await the image library.

const CHARACTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789-.,#:/'

/** Five columns a character, each a byte whose lowest bit is the top row. */
const GLYPHS = Buffer.from(
  `7e1111117e 7f49494936 3e41414122 7f4141221c 7f49494941 7f09090901 3e4149497a 7f0808087f 00417f4100 2040413f01
   7f08142241 7f40404040 7f020c027f 7f0408107f 3e4141413e 7f09090906 3e4151215e 7f09192946 4649494931 01017f0101
   3f4040403f 1f2040201f 3f4038403f 6314081463 0708700807 6151494543 3e5149453e 00427f4000 4261514946 2141454b31
   1814127f10 2745454539 3c4a494930 0171090503 3649494936 064949291e 0808080808 0060600000 0050300000 147f147f14
   0036360000 2010080402`.replace(/\s/g, ''),
  'hex',
)

function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type), data])
  const framed = Buffer.alloc(body.length + 8)
  framed.writeUInt32BE(data.length)
  body.copy(framed, 4)
  framed.writeUInt32BE(crc32(body), body.length + 4)
  return framed
}

export function createBitmap(width: number, height: number) {
  // A gray byte a pixel, after each row's filter byte.
  const stride = width + 1
  const rows = Buffer.alloc(stride * height, 0xff)
  for (let y = 0; y < height; y++) rows[y * stride] = 0

  function box(left: number, top: number, across: number, down: number) {
    for (let y = top; y < top + down; y++) rows.fill(0, y * stride + 1 + left, y * stride + 1 + left + across)
  }

  /** In capitals, and smaller than `scale` where it would be wider than `room`. */
  function write(text: string, left: number, top: number, scale: number, room: number) {
    const letters = [...text.normalize('NFD').replace(/\p{M}/gu, '').toUpperCase()].slice(0, Math.floor(room / 12))
    const dot = Math.min(scale, Math.floor(room / (6 * letters.length)))
    for (const [place, letter] of letters.entries()) {
      const at = CHARACTERS.indexOf(letter) * 5
      for (const [column, bits] of (at < 0 ? Buffer.alloc(0) : GLYPHS.subarray(at, at + 5)).entries()) {
        for (let row = 0; row < 7; row++) {
          if (bits & (1 << row)) box(left + (place * 6 + column) * dot, top + row * dot, dot, dot)
        }
      }
    }
  }

  function toPng() {
    const header = Buffer.alloc(13)
    header.writeUInt32BE(width)
    header.writeUInt32BE(height, 4)
    header[8] = 8
    const chunks = [chunk('IHDR', header), chunk('IDAT', deflateSync(rows)), chunk('IEND', Buffer.alloc(0))]
    return Buffer.concat([Buffer.from('89504e470d0a1a0a', 'hex'), ...chunks])
  }

  return { box, write, toPng }
}
