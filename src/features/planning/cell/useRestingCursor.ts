import { useStore } from 'jotai'
import { useEffect, useState } from 'react'
import { usePlanning } from '../board/planningContext'

/** In milliseconds. */
const restTime = 80

/** The cursor where it rests: the cells on its way are not worth the work of showing all about them. */
export function useRestingCursor() {
  const { cursorPositionAtom } = usePlanning().atoms
  const store = useStore()
  const [cursor, setCursor] = useState(() => store.get(cursorPositionAtom))
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const stop = store.sub(cursorPositionAtom, () => {
      clearTimeout(timer)
      timer = setTimeout(() => setCursor(store.get(cursorPositionAtom)), restTime)
    })
    return () => {
      stop()
      clearTimeout(timer)
    }
  }, [store, cursorPositionAtom])
  return cursor
}
