import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { type FieldSize, SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'

export interface Point {
  x: number
  y: number
}

/** A field's place and size on its page, in PDF points. */
export interface FieldBox extends Point, FieldSize {}

export function getFieldBox({ type, x, y, width, height }: SigningTemplateField): FieldBox {
  const { defaultSize } = SigningTemplateFieldType.enum[type]
  return { x, y, width: width ?? defaultSize.width, height: height ?? defaultSize.height }
}

/** How much of a field lies on top of another. */
export function getSharedArea(one: FieldBox, other: FieldBox): number {
  const width = Math.min(one.x + one.width, other.x + other.width) - Math.max(one.x, other.x)
  const height = Math.min(one.y + one.height, other.y + other.height) - Math.max(one.y, other.y)
  return Math.max(0, width) * Math.max(0, height)
}

/** Something that a pointer holds, in pixels of the window. */
export interface DraggedItem {
  pointer: Point
  /** From the item's upper left corner to where it was taken hold of. */
  grip: Point
}

/** Pixels of a field that stay under the pointer, however far to the right its source was taken hold of. */
const heldEdge = 8

/** Where the upper left corner of a new field is while it is dragged. */
export function getDraggedCorner({ pointer, grip }: DraggedItem, size: FieldSize, scale: number): Point {
  const hold = (offset: number, length: number) => Math.min(offset, Math.max(0, length * scale - heldEdge))
  return { x: pointer.x - hold(grip.x, size.width), y: pointer.y - hold(grip.y, size.height) }
}

/** The point of a page that lies at a point of the window. */
export const toPagePoint = (point: Point, page: Pick<DOMRect, 'left' | 'top'>, scale: number): Point => ({
  x: (point.x - page.left) / scale,
  y: (point.y - page.top) / scale,
})

/** What limits a field that is moved or resized, in PDF points. */
export interface FieldSurroundings {
  page: FieldSize
  /** The other fields of the page, to whose edges it snaps. */
  others: readonly FieldBox[]
  snapDistance: number
}

/** How far to shift so that one of the edges lies on a line; nothing when none is near. */
function findSnap(edges: readonly number[], lines: readonly number[], distance: number): number {
  const shifts = edges.flatMap((edge) => lines.map((line) => line - edge))
  const nearest = shifts.sort((one, other) => Math.abs(one) - Math.abs(other))[0] ?? 0
  return Math.abs(nearest) <= distance ? nearest : 0
}

const verticalLines = (boxes: readonly FieldBox[]) => boxes.flatMap(({ x, width }) => [x, x + width])
const horizontalLines = (boxes: readonly FieldBox[]) => boxes.flatMap(({ y, height }) => [y, y + height])

/** Moves a field within its page. */
export function moveBox(
  box: FieldBox,
  by: Point,
  { page, others, snapDistance }: FieldSurroundings,
): FieldBox {
  const move = (start: number, length: number, pageLength: number, lines: number[]) => {
    const snapped = start + findSnap([start, start + length], lines, snapDistance)
    return Math.max(0, Math.min(snapped, pageLength - length))
  }
  return {
    ...box,
    x: move(box.x + by.x, box.width, page.width, verticalLines(others)),
    y: move(box.y + by.y, box.height, page.height, horizontalLines(others)),
  }
}

/** Which edge a handle pulls: the first (left or upper), the last, or none. */
type PulledEdge = -1 | 0 | 1

export interface ResizeHandle {
  x: PulledEdge
  y: PulledEdge
}

interface Stretch {
  by: number
  shortest: number
  longest: number
  pageLength: number
  lines: readonly number[]
  snapDistance: number
}

/** Pulls the last edge, in steps of a point unless it snaps. */
function stretch(start: number, end: number, pull: Stretch): number {
  const stepped = start + Math.round(end - start + pull.by)
  const snapped = stepped + findSnap([stepped], pull.lines, pull.snapDistance)
  return Math.max(start + pull.shortest, Math.min(snapped, start + pull.longest, pull.pageLength))
}

function resizeSide(start: number, length: number, edge: PulledEdge, pull: Stretch): [number, number] {
  const end = start + length
  if (edge === 0) return [start, length]
  if (edge === 1) return [start, stretch(start, end, pull) - start]
  // the first edge is the last one of the mirrored page
  const mirror = (place: number) => pull.pageLength - place
  const pulled = mirror(
    stretch(mirror(end), mirror(start), { ...pull, by: -pull.by, lines: pull.lines.map(mirror) }),
  )
  return [pulled, end - pulled]
}

interface SizeLimits {
  minSize?: FieldSize
  maxSize?: FieldSize
}

/** Resizes a field by one of its handles, within its page and between the sizes of its type. */
export function resizeBox(
  box: FieldBox,
  handle: ResizeHandle,
  by: Point,
  { minSize, maxSize }: SizeLimits,
  { page, others, snapDistance }: FieldSurroundings,
): FieldBox {
  const [x, width] = resizeSide(box.x, box.width, handle.x, {
    by: by.x,
    shortest: minSize?.width ?? 0,
    longest: maxSize?.width ?? Number.POSITIVE_INFINITY,
    pageLength: page.width,
    lines: verticalLines(others),
    snapDistance,
  })
  const [y, height] = resizeSide(box.y, box.height, handle.y, {
    by: by.y,
    shortest: minSize?.height ?? 0,
    longest: maxSize?.height ?? Number.POSITIVE_INFINITY,
    pageLength: page.height,
    lines: horizontalLines(others),
    snapDistance,
  })
  return { x, y, width, height }
}

/** The edges that a field shares with others, to be drawn while it moves. */
export function findSharedLines(box: FieldBox, others: readonly FieldBox[]): { x: number[]; y: number[] } {
  const share = (own: readonly number[], lines: readonly number[]) =>
    own.filter((edge) => lines.some((line) => Math.abs(line - edge) < 0.01))
  return {
    x: share(verticalLines([box]), verticalLines(others)),
    y: share(horizontalLines([box]), horizontalLines(others)),
  }
}
