/*
 * Shows a picture with a movable, resizable crop frame over it. The frame belongs to the parent
 * and is measured in pixels of the turned picture; Stage scales it to the screen for drawing, and
 * scales drags back before it reports a new frame through `onChange`. CropView first measures its
 * room, as the scale depends on it. Grip turns touches into distances for both the middle and the
 * corners.
 */
import { useRef, useState } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { GestureDetector, usePanGesture } from 'react-native-gesture-handler'
import { colors, Image, spacings, testIDs, withOpacity } from '@/design'
import type { Picture, Size } from '@/platform/pictures'
import { type Corner, type CropFrame, dragCorner, moveFrame, turnSize } from './cropFrame'

type Props = {
  picture: Picture
  quarterTurns: number
  frame: CropFrame
  keepAspectRatio: boolean
  onChange: (frame: CropFrame) => void
}

/**
 * The signs give the side: -1 is left or top, 1 is right or bottom. Placement, dragging and the
 * mirroring of the marks all rely on them.
 */
const CORNERS: Corner[] = [
  { x: -1, y: -1 },
  { x: 1, y: -1 },
  { x: -1, y: 1 },
  { x: 1, y: 1 },
]
const HANDLE = 44
const MARK = 22
/**
 * The mark starts at 44 / 2 - 3 = 19, so its lines end at 22, the middle of the handle, and lie
 * just outside the frame's corner.
 */
const MARK_THICKNESS = 3

/** A picture under a frame that is moved by its middle and sized by its corners. */
export function CropView(props: Props) {
  // Undefined until the first layout, and nothing is drawn before that.
  const [room, setRoom] = useState<Size>()
  return (
    <View style={styles.room} onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout)}>
      {room && <Stage {...props} room={room} />}
    </View>
  )
}

function Stage({ picture, quarterTurns, frame, keepAspectRatio, room, onChange }: Props & { room: Size }) {
  const turned = turnSize(picture, quarterTurns)
  // Screen units per picture pixel, by the tighter side: 4000 x 3000 in a room of 400 x 600 gives
  // min(0.1, 0.2) = 0.1 and a stage of 400 x 300. A drag of 20 is then 200 pixels.
  const scale = Math.min(room.width / turned.width, room.height / turned.height)
  const scaled = ({ width, height }: Size) => ({ width: width * scale, height: height * scale })
  const stage = scaled(turned)
  const box = { left: frame.x * scale, top: frame.y * scale, ...scaled(frame) }
  // One view darkens everything around the frame with its four borders. On a stage 400 wide, a box
  // at 50 with width 200 leaves 150 on the right. The lower bound keeps rounding from giving a
  // negative width.
  const shade = {
    borderLeftWidth: box.left,
    borderTopWidth: box.top,
    borderRightWidth: Math.max(0, stage.width - box.left - box.width),
    borderBottomWidth: Math.max(0, stage.height - box.top - box.height),
  }

  // The image keeps its unturned size and rotates about its centre, so the stage must centre it
  // for a quarter turn to fit. The corner grips come after the middle one, to lie on top where
  // they overlap.
  return (
    <View style={[styles.stage, stage]}>
      <Image
        source={{ uri: picture.uri }}
        urlTemplate="none"
        style={[scaled(picture), { transform: [{ rotate: `${quarterTurns * 90}deg` }] }]}
      />
      <View style={[styles.shade, shade]} />
      <Grip
        frame={frame}
        style={[styles.frame, box]}
        onDrag={(from, dx, dy) => onChange(moveFrame(from, dx / scale, dy / scale, turned))}
      />
      {CORNERS.map((corner) => (
        <Grip
          key={`${corner.x} ${corner.y}`}
          frame={frame}
          testID={testIDs.cameraScreen.photoEditor.cropCorner.ID}
          style={[
            styles.handle,
            {
              left: box.left + (corner.x > 0 ? box.width : 0) - HANDLE / 2,
              top: box.top + (corner.y > 0 ? box.height : 0) - HANDLE / 2,
            },
          ]}
          onDrag={(from, dx, dy) => onChange(dragCorner(from, corner, dx / scale, dy / scale, turned, keepAspectRatio))}
        >
          <View style={[styles.markBox, { transform: [{ scaleX: -corner.x }, { scaleY: -corner.y }] }]}>
            <View style={styles.mark} />
          </View>
        </Grip>
      ))}
    </View>
  )
}

type GripProps = ViewProps & { frame: CropFrame; onDrag: (from: CropFrame, dx: number, dy: number) => void }

function Grip({ frame, onDrag, ...viewProps }: GripProps) {
  // The grip moves under the finger, so distances are taken in the window.
  const start = useRef({ frame, x: 0, y: 0 })
  // The callbacks use a ref and React state, so they must run on the JS thread.
  const pan = usePanGesture({
    runOnJS: true,
    minDistance: 0,
    maxPointers: 1,
    onBegin: ({ absoluteX, absoluteY }) => {
      // Holds the frame as it was at the press. Updates measure from there and not from the last
      // step, so roundings on the way do not add up.
      start.current = { frame, x: absoluteX, y: absoluteY }
    },
    onUpdate: ({ absoluteX, absoluteY }) =>
      onDrag(start.current.frame, absoluteX - start.current.x, absoluteY - start.current.y),
  })
  // `collapsable` keeps Android from flattening the view away, which would leave the gesture
  // nothing to attach to.
  return (
    <GestureDetector gesture={pan}>
      <View collapsable={false} {...viewProps} />
    </GestureDetector>
  )
}

const styles = StyleSheet.create({
  room: { position: 'absolute', inset: spacings.standard, alignItems: 'center', justifyContent: 'center' },
  stage: { alignItems: 'center', justifyContent: 'center' },
  shade: { position: 'absolute', inset: 0, borderColor: withOpacity(colors.black, 0.6), pointerEvents: 'none' },
  frame: { position: 'absolute', borderWidth: 1, borderColor: colors.white },
  handle: { position: 'absolute', width: HANDLE, height: HANDLE },
  markBox: { flex: 1, pointerEvents: 'none' },
  mark: {
    width: MARK,
    height: MARK,
    margin: HANDLE / 2 - MARK_THICKNESS,
    borderTopWidth: MARK_THICKNESS,
    borderLeftWidth: MARK_THICKNESS,
    borderColor: colors.white,
  },
})
