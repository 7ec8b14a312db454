import { atom, useAtomValue, useSetAtom } from 'jotai'
import { useCallback } from 'react'
import type { IconName } from '@/ui/icons/iconNames'
import { useTabContext } from '../tabs/context'

/** The title of the page that shows, where there are no tabs with a title of their own. */
export const documentTitleState = atom<string | undefined>(undefined)
export const documentIconState = atom<IconName | undefined>(undefined)

type SetDocumentTitle = (title: string | null | undefined, icon?: IconName) => void

export const useDocumentTitleValue = () => ({
  documentTitle: useAtomValue(documentTitleState),
  documentIcon: useAtomValue(documentIconState),
})

/** Sets the title of the tab that the component stands in, or else of the document. */
export function useSetDocumentTitle(): SetDocumentTitle {
  const setTabTitle = useTabContext()?.setTitle
  const setTitle = useSetAtom(documentTitleState)
  const setIcon = useSetAtom(documentIconState)
  return useCallback(
    (title, icon) => {
      if (typeof title === 'string') {
        setTabTitle?.(title, icon)
        setTitle(title)
      }
      setIcon(icon)
    },
    [setTabTitle, setTitle, setIcon],
  )
}

export function useDocumentTitle() {
  const tab = useTabContext()
  const { documentTitle, documentIcon } = useDocumentTitleValue()
  return {
    setDocumentTitle: useSetDocumentTitle(),
    documentTitle: tab ? tab.title : documentTitle,
    icon: tab ? tab.icon : documentIcon,
  }
}
