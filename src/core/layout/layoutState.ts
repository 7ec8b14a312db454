import { atom } from 'jotai'

export interface Insets {
  top: number
  right: number
  bottom: number
  left: number
}

export interface WindowSize {
  width: number
  height: number
  availableHeight: number
}

/** The parts of the screen that the device covers, in pixels; filled by the layout provider on phones. */
export const safeAreaAtom = atom<Insets>({ top: 0, right: 0, bottom: 0, left: 0 })

/** Whether the navigation drawer is open. */
export const drawerIsOpenAtom = atom(false)

/** Whether the current page shows a sub-navigation. */
export const hasSubNavigationAtom = atom(false)

export const readWindowSize = (): WindowSize => ({
  width: globalThis.innerWidth ?? 0,
  height: globalThis.innerHeight ?? 0,
  availableHeight: globalThis.screen?.availHeight ?? 0,
})

export const windowSizeAtom = atom(readWindowSize())
