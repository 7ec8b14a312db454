import { useAtom, useSetAtom } from 'jotai'
import { drawerIsOpenAtom, hasSubNavigationAtom } from '@/core/layout/layoutState'

/** Whether the navigation drawer is open, and its setter. */
export const useDrawerIsOpen = () => useAtom(drawerIsOpenAtom)
export const useSetDrawerIsOpen = () => useSetAtom(drawerIsOpenAtom)

/** Whether the current page shows a sub-navigation, and its setter. @public */
export const useHasSubNavigation = () => useAtom(hasSubNavigationAtom)
/** @public */
export const useSetHasSubNavigation = () => useSetAtom(hasSubNavigationAtom)
