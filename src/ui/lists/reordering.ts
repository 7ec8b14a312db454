import { pointerIntersection } from '@dnd-kit/collision'
import { Accessibility, defaultPreset } from '@dnd-kit/dom'
import { PointerSensor, useDraggable, useDragOperation, useDroppable } from '@dnd-kit/react'
import { useCallback } from 'react'

/** For the provider around rows that are dragged by their handles. */
export const dragByHandle = {
  // only the handle drags, so there is no doubt about what a press on it means
  sensors: [PointerSensor.configure({ activationConstraints: () => undefined })],
  // its texts are English, and name keys that do something else here
  plugins: defaultPreset.plugins.filter((plugin) => plugin !== Accessibility),
}

/** How a row shows what goes on. */
export interface ReorderLook {
  isDragged: boolean
  /** Where the dragged row would come. */
  dropSide?: 'above' | 'below'
}

interface ReorderableRow {
  id: string | number
  index: number
  isLocked?: boolean
}

/** Lets a row be dragged to the place of another one; `attach` and `handleRef` are for its elements. */
export function useReorderableRow({ id, index, isLocked = false }: ReorderableRow) {
  const data = { index }
  const { ref: dragRef, handleRef, isDragSource } = useDraggable({ id, data, disabled: isLocked })
  const { ref: dropRef, isDropTarget } = useDroppable({ id, data, collisionDetector: pointerIntersection })
  const { source } = useDragOperation()
  const attach = useCallback(
    (element: HTMLElement | null) => {
      dragRef(element)
      dropRef(element)
    },
    [dragRef, dropRef],
  )
  const look: ReorderLook = {
    isDragged: isDragSource,
    dropSide: isDropTarget && !isDragSource ? (source?.data.index < index ? 'below' : 'above') : undefined,
  }
  return { attach, handleRef, look }
}
