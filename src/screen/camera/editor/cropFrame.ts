type Size = { width: number; height: number }

/** In pixels of the picture as it is turned at the moment. */
export type CropFrame = Size & { x: number; y: number }
/** Which way a corner points from the frame's middle. */
export type Corner = { x: -1 | 1; y: -1 | 1 }

const MIN_SHARE = 0.15

const clamp = (value: number, min: number, max: number) => Math.min(Math.max(value, min), max)

export const wholeFrame = ({ width, height }: Size): CropFrame => ({ x: 0, y: 0, width, height })

export const turnSize = ({ width, height }: Size, quarterTurns: number): Size =>
  quarterTurns % 2 === 0 ? { width, height } : { width: height, height: width }

/** The same part of the picture after a clockwise quarter turn. */
export const turnFrame = ({ x, y, width, height }: CropFrame, picture: Size): CropFrame => ({
  x: picture.height - y - height,
  y: x,
  width: height,
  height: width,
})

export function squareFrame({ x, y, width, height }: CropFrame): CropFrame {
  const side = Math.min(width, height)
  return { x: x + Math.round((width - side) / 2), y: y + Math.round((height - side) / 2), width: side, height: side }
}

export const moveFrame = (frame: CropFrame, dx: number, dy: number, picture: Size): CropFrame => ({
  ...frame,
  x: clamp(Math.round(frame.x + dx), 0, picture.width - frame.width),
  y: clamp(Math.round(frame.y + dy), 0, picture.height - frame.height),
})

/** The opposite corner stays where it is. */
export function dragCorner(frame: CropFrame, corner: Corner, dx: number, dy: number, picture: Size, isSquare: boolean) {
  const fixedX = corner.x > 0 ? frame.x : frame.x + frame.width
  const fixedY = corner.y > 0 ? frame.y : frame.y + frame.height
  const roomX = corner.x > 0 ? picture.width - fixedX : fixedX
  const roomY = corner.y > 0 ? picture.height - fixedY : fixedY
  const fit = (wanted: number, room: number) =>
    Math.round(clamp(wanted, MIN_SHARE * Math.min(picture.width, picture.height), room))

  const wantedX = frame.width + corner.x * dx
  const wantedY = frame.height + corner.y * dy
  const side = fit((wantedX + wantedY) / 2, Math.min(roomX, roomY))
  const width = isSquare ? side : fit(wantedX, roomX)
  const height = isSquare ? side : fit(wantedY, roomY)
  return { x: corner.x > 0 ? fixedX : fixedX - width, y: corner.y > 0 ? fixedY : fixedY - height, width, height }
}
