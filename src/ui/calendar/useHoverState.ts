import { atom, useAtom } from 'jotai'
import { atomFamily } from 'jotai-family'
import { useCallback, useEffect } from 'react'

const hoverFamily = atomFamily((name: string) => {
  const hoverAtom = atom(false)
  hoverAtom.debugLabel = name
  return hoverAtom
})

interface HoverKey {
  groupKey?: string
  key: string
}

/** A hover flag that all elements with the same key share, so that they light up together. */
export function useHoverState({ groupKey = 'default', key }: HoverKey) {
  const [isHovering, setHovering] = useAtom(hoverFamily(`Hover:${groupKey}:${key}`))
  const onMouseEnter = useCallback(() => setHovering(true), [setHovering])
  const onMouseLeave = useCallback(() => setHovering(false), [setHovering])
  // an element that goes from under the mouse isn't told that the mouse has left
  useEffect(() => onMouseLeave, [onMouseLeave])
  return { isHovering, setHovering, onMouseEnter, onMouseLeave }
}
