import { type KeyboardEvent, type PointerEvent, useState } from 'react'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { type FieldSize, SigningTemplateFieldType } from '@/ui/pdf/signing/signingEnums'
import {
  type FieldBox,
  getFieldBox,
  moveBox,
  type Point,
  type ResizeHandle,
  resizeBox,
  toPagePoint,
} from './fieldGeometry'
import { followPointer } from './followPointer'

/** Pixels from which a field jumps into line with another one. */
const snapPixels = 5

const arrows: { [key: string]: Point } = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
}

interface FieldShapingOptions {
  field: SigningTemplateField
  scale: number
  page: FieldSize
  others: readonly FieldBox[]
  canResize: boolean
  onShape: (box: FieldBox) => void
}

/**
 * Moves and resizes a field by pointer and by key: arrows move it, with shift they resize it. While a pointer
 * holds it, only its own box follows, which is `shape`.
 */
export function useFieldShaping({ field, scale, page, others, canResize, onShape }: FieldShapingOptions) {
  const [shape, setShape] = useState<FieldBox | null>(null)

  function reshape(by: Point, handle: ResizeHandle | undefined, snapDistance: number): FieldBox {
    // a new field may lie across the edge of its page
    const start = moveBox(getFieldBox(field), { x: 0, y: 0 }, { page, others: [], snapDistance: 0 })
    const surroundings = { page, others, snapDistance }
    return handle
      ? resizeBox(start, handle, by, SigningTemplateFieldType.enum[field.type], surroundings)
      : moveBox(start, by, surroundings)
  }

  function handlePress(event: PointerEvent<HTMLElement>, handle?: ResizeHandle) {
    const held = event.currentTarget
    const layer = held.closest('[data-page-index]')
    if (event.button !== 0 || !layer) return
    const readPoint = ({ clientX: x, clientY: y }: Pick<MouseEvent, 'clientX' | 'clientY'>) =>
      toPagePoint({ x, y }, layer.getBoundingClientRect(), scale)
    const start = readPoint(event)
    let latest: FieldBox | null = null
    followPointer(event, {
      onMove(move) {
        const { x, y } = readPoint(move)
        latest = reshape({ x: x - start.x, y: y - start.y }, handle, snapPixels / scale)
        setShape(latest)
      },
      onEnd(isLetGo) {
        setShape(null)
        // it may have been deleted meanwhile
        if (latest && isLetGo && held.isConnected) onShape(latest)
      },
    })
  }

  function handleKeyDown(event: KeyboardEvent) {
    const arrow = arrows[event.key]
    if (!arrow || event.ctrlKey || event.metaKey || event.altKey) return
    event.preventDefault()
    if (event.shiftKey && !canResize) return
    // a key that is held covers ground
    const step = event.repeat ? 5 : 1
    const by = { x: arrow.x * step, y: arrow.y * step }
    onShape(reshape(by, event.shiftKey ? { x: 1, y: 1 } : undefined, 0))
  }

  return { shape, handlePress, handleKeyDown }
}
