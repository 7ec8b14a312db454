import { pointerIntersection } from '@dnd-kit/collision'
import { useDroppable } from '@dnd-kit/react'
import type { Side } from './attributeTree'

export const attributeDragType = 'attribute-dnd'

/** Where an entry is dropped: beside another one, or in an empty group. */
export type DropPlace = { beside: string; side: Side } | { into: string }

/** Only reacts while the pointer is in that half of the row. */
const halfOfRow =
  (side: Side): typeof pointerIntersection =>
  (input) => {
    const { shape } = input.droppable
    const pointer = input.dragOperation.position.current
    if (!shape || !pointer) return null
    return pointer.y < shape.center.y === (side === 'before') ? pointerIntersection(input) : null
  }

const upperHalf = halfOfRow('before')
const lowerHalf = halfOfRow('after')

interface DropTarget {
  /** In how many groups it stands: the innermost under the pointer counts. */
  depth: number
  /** It is part of what is dragged. */
  isDragged: boolean
}

/** Lets entries be dropped above and below a row; `side` tells where one would come now. */
export function useRowTargets(name: string, { depth, isDragged }: DropTarget) {
  const target = { accept: attributeDragType, collisionPriority: depth, disabled: isDragged }
  const before = useDroppable({
    ...target,
    id: `before ${name}`,
    data: { beside: name, side: 'before' } satisfies DropPlace,
    collisionDetector: upperHalf,
  })
  const after = useDroppable({
    ...target,
    id: `after ${name}`,
    data: { beside: name, side: 'after' } satisfies DropPlace,
    collisionDetector: lowerHalf,
  })
  const side: Side | undefined = before.isDropTarget ? 'before' : after.isDropTarget ? 'after' : undefined
  return { attachBefore: before.ref, attachAfter: after.ref, side }
}

/** Lets an entry be dropped where a group has none yet. */
export const useEmptyGroupTarget = (groupName: string | undefined, { depth, isDragged }: DropTarget) =>
  useDroppable({
    accept: attributeDragType,
    collisionPriority: depth,
    disabled: isDragged || !groupName,
    id: `into ${groupName}`,
    data: { into: groupName ?? '' } satisfies DropPlace,
    collisionDetector: pointerIntersection,
  })
