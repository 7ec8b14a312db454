import { useEffect, useRef, useState } from 'react'

const hoverDelay = 250

interface OpenSubMenu {
  /** The key of the page whose sub-menu is open. */
  openKey: string | undefined
  /** A pointer that only passes opens nothing; once a menu is open, the next one follows at once. */
  hover: (key: string) => void
  open: (key: string) => void
  close: () => void
}

export function useOpenSubMenu(): OpenSubMenu {
  const [openKey, setOpenKey] = useState<string>()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  function open(key: string | undefined) {
    clearTimeout(timer.current)
    setOpenKey(key)
  }

  return {
    openKey,
    hover(key) {
      clearTimeout(timer.current)
      if (openKey !== undefined) open(key)
      else timer.current = setTimeout(() => open(key), hoverDelay)
    },
    open,
    close: () => open(undefined),
  }
}
