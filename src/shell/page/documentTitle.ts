import { type Atom, atom, useAtomValue, useSetAtom } from 'jotai'
import { useCallback } from 'react'
import type { IconName } from '@/ui/icons/iconNames'
import { useTabContext } from '../tabs/context'
import type { TabMeta } from '../tabs/workspace'

/** The title of the page that shows, where there are no tabs with a title of their own. */
export const documentTitleState = atom<string | undefined>(undefined)
const documentIconState = atom<IconName | undefined>(undefined)

/** "Klant: Bakkerij Bos" names a group before the title. */
export function splitTitle(text: string | undefined): { group?: string; title?: string } {
  const colon = text?.indexOf(':') ?? -1
  if (!text || colon < 0) return { title: text }
  return { group: text.slice(0, colon).trim(), title: text.slice(colon + 1).trim() }
}

type SetDocumentTitle = (title: string | null | undefined, icon?: IconName) => void

const useDocumentTitleValue = () => ({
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

const noTab = atom(null)

export function useDocumentTitle() {
  const metaState: Atom<TabMeta | null> = useTabContext()?.tab.metaState ?? noTab
  const tab = useAtomValue(metaState)
  const { documentTitle, documentIcon } = useDocumentTitleValue()
  return {
    setDocumentTitle: useSetDocumentTitle(),
    documentTitle: tab ? tab.title : documentTitle,
    icon: tab ? tab.icon : documentIcon,
  }
}
