import { createContext, type RefObject, useContext, useEffect, useRef } from 'react'

/** How many forms are open on the page around a component. */
export const OpenFormsContext = createContext<RefObject<number> | null>(null)

/** Tells the page around a form that it is open. */
export function useOpenForm(): void {
  const openForms = useContext(OpenFormsContext)
  useEffect(() => {
    if (!openForms) return
    openForms.current++
    return () => {
      openForms.current--
    }
  }, [openForms])
}

/**
 * The record that a page is about. When it goes while a form is open, the page keeps the last one: what was
 * typed can still be read and copied. `url` says whose record it is.
 */
export function useRecordOfOpenForm<Model>(record: Model | undefined, url: string) {
  const openForms = useRef(0)
  const last = useRef({ record, url })
  const canKeep = openForms.current > 0 && last.current.url === url
  const shown = record ?? (canKeep ? last.current.record : record)
  useEffect(() => {
    last.current = { record: shown, url }
  })
  return { record: shown, isDeleted: record === undefined && shown !== undefined, openForms }
}
