/*
 * Checks the geometry of dragging, dropping, moving and resizing fields, with plain numbers and no
 * DOM. The cases share one page and one box, whose last edges lie at x 260 and y 260, and run
 * either without neighbours or beside one other box.
 */
import { expect, test } from 'vitest'
import {
  type FieldBox,
  getDraggedCorner,
  moveBox,
  type Point,
  type ResizeHandle,
  resizeBox,
  toPagePoint,
} from './fieldGeometry'

const page = { width: 600, height: 800 }
const box: FieldBox = { x: 100, y: 200, width: 160, height: 60 }
const other: FieldBox = { x: 300, y: 500, width: 50, height: 50 }
const alone = { page, others: [], snapDistance: 0 }
/**
 * Lines to snap to are x 300 and 350, y 500 and 550, each from at most 5 points away.
 */
const besideOther = { page, others: [other], snapDistance: 5 }

// the layer's corner lies at 50, 20 in the window; the item was taken hold of at 30, 10 in it
test.each([
  [0.5, { x: 740, y: 540 }],
  [1, { x: 370, y: 270 }],
  [2, { x: 185, y: 135 }],
])('at scale %d a dropped item lands where its corner was', (scale, expected) => {
  const item = { pointer: { x: 450, y: 300 }, grip: { x: 30, y: 10 } }
  const corner = getDraggedCorner(item, { width: 160, height: 60 }, scale)
  // At scale 0.5 the corner is 450 - 30 = 420 in the window, and (420 - 50) / 0.5 = 740 on the
  // page.
  expect(toPagePoint(corner, { left: 50, top: 20 }, scale)).toEqual(expected)
})

test('a source that was taken hold of at its far end stays under the pointer', () => {
  const item = { pointer: { x: 400, y: 300 }, grip: { x: 250, y: 30 } }
  // The field is 36 * 0.5 = 18 pixels wide, so the grip is cut to 18 - 8 = 10 and the corner lands
  // at 400 - 10 = 390.
  expect(getDraggedCorner(item, { width: 36, height: 36 }, 0.5)).toEqual({ x: 390, y: 290 })
})

test.each<[string, FieldBox, Point, typeof alone | typeof besideOther, Point]>([
  ['freely', box, { x: 12.5, y: -20 }, alone, { x: 112.5, y: 180 }],
  ['no further than the upper left corner', box, { x: -300, y: -300 }, alone, { x: 0, y: 0 }],
  ['no further than the lower right corner', box, { x: 900, y: 900 }, alone, { x: 440, y: 740 }],
  ['back onto the page', { ...box, x: -40 }, { x: 0, y: 0 }, alone, { x: 0, y: 200 }],
  ['its first edges into line', box, { x: 197, y: 304 }, besideOther, { x: 300, y: 500 }],
  ['its last edges into line', box, { x: 43, y: 236 }, besideOther, { x: 140, y: 440 }],
  ['past what is not near', box, { x: 180, y: 280 }, besideOther, { x: 280, y: 480 }],
])('a field moves %s', (_, start, by, surroundings, expected) => {
  // Moved by 43, the last edge comes to 303 and snaps back to 300, which puts x at 140. Moved by
  // 180, the nearest vertical line is 20 away and nothing snaps.
  expect(moveBox(start, by, surroundings)).toEqual({ ...start, ...expected })
})

const limits = { minSize: { width: 114, height: 38 }, maxSize: { width: 320, height: 120 } }

test.each<[string, ResizeHandle, Point, typeof alone | typeof besideOther, Partial<FieldBox>]>([
  ['in whole points', { x: 1, y: 1 }, { x: 10.4, y: 5.6 }, alone, { width: 170, height: 66 }],
  ['by one edge', { x: 0, y: 1 }, { x: 50, y: 20 }, alone, { height: 80 }],
  [
    'from its first corner',
    { x: -1, y: -1 },
    { x: -20, y: 10 },
    alone,
    { x: 80, width: 180, y: 210, height: 50 },
  ],
  ['to its least size', { x: 1, y: 1 }, { x: -500, y: -500 }, alone, { width: 114, height: 38 }],
  ['to its largest size', { x: 1, y: 1 }, { x: 500, y: 500 }, alone, { width: 320, height: 120 }],
  [
    'to its least size, with the last corner in place',
    { x: -1, y: -1 },
    { x: 500, y: 500 },
    alone,
    { x: 146, width: 114, y: 222, height: 38 },
  ],
  ['to the edge of the page', { x: -1, y: 0 }, { x: -500, y: 0 }, alone, { x: 0, width: 260 }],
  ['into line', { x: 1, y: 0 }, { x: 43, y: 0 }, besideOther, { width: 200 }],
])('a field resizes %s', (_, handle, by, surroundings, expected) => {
  // Pulling a first edge must leave the last one where it is: at the least width of 114, x becomes
  // 260 - 114 = 146. Pulling the last edge by 43 gives 303, which snaps to 300 and leaves a width
  // of 200.
  expect(resizeBox(box, handle, by, limits, surroundings)).toEqual({ ...box, ...expected })
})
