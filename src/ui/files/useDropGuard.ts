import { useEffect } from 'react'
import { consume, eventHasFiles } from './fileEvents'

/** A file that falls beside the zone must not take the place of the page. */
export function useDropGuard(): void {
  useEffect(() => {
    const guard = (event: globalThis.DragEvent) => {
      // dragged text still goes where it can
      if (eventHasFiles(event)) consume(event)
    }
    window.addEventListener('dragover', guard)
    window.addEventListener('drop', guard)
    return () => {
      window.removeEventListener('dragover', guard)
      window.removeEventListener('drop', guard)
    }
  }, [])
}
