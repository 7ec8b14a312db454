/*
 * Turns a list, or a function that gives one at once or by promise, into tidied entries with a
 * loading flag and an error. A list is answered during render; a function is called in an effect,
 * and its result is kept together with the function it came from.
 */
import { useLayoutEffect, useState } from 'react'
import { type MenuEntry, tidyDividers } from './menuEntries'

type MenuEntries = readonly MenuEntry[] | null | undefined

/** The entries of a menu, or what gives them when it opens. */
export type MenuItems = MenuEntries | (() => MenuEntries | Promise<MenuEntries>)

interface Loaded {
  items: MenuItems
  entries: MenuEntries
  error?: unknown
}

export function useMenuEntries(items: MenuItems): {
  entries: MenuEntry[]
  isLoading: boolean
  error: unknown
} {
  const [loaded, setLoaded] = useState<Loaded>()

  useLayoutEffect(() => {
    if (typeof items !== 'function') return
    let isCurrent = true
    const show = (entries: MenuEntries, error?: unknown) => {
      if (isCurrent) setLoaded({ items, entries, error })
    }
    const result = items()
    // A rejected promise counts as loaded: no entries, but with its error.
    if (result instanceof Promise) result.then(show, (error) => show([], error))
    else show(result)
    return () => {
      isCurrent = false
    }
  }, [items])

  if (typeof items !== 'function')
    return { entries: tidyDividers(items ?? []), isLoading: false, error: undefined }
  // A result of another function is passed over in the very render in which `items` changes. A
  // loader must therefore keep its identity, or it is called again.
  const current = loaded?.items === items ? loaded : undefined
  return { entries: tidyDividers(current?.entries ?? []), isLoading: !current, error: current?.error }
}
