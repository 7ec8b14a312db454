/*
 * Wraps the app's translators for administrators, so that keys without a text are remembered while
 * screens render. The children get the wrapped bundles through I18nContext, and the menu reads the
 * memory through a context of its own. Choosing a text in the list sets the missing node, which
 * opens the form, and a saved text goes back into the bundles by way of onSaved.
 */
import { useAtomValue } from 'jotai'
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react'
import { useAuth } from '@/core/auth/context'
import { I18nContext, missingNodeAtom } from '@/core/i18n/context'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import type { Action } from '@/ui/actions/action'
import { MissingTextsWindow } from './MissingTextsWindow'
import { SetTranslationWindow } from './SetTranslationWindow'
import { type MissingText, watchTexts } from './watchTexts'

interface MissingTexts {
  listMissing: () => MissingText[]
  openWindow: () => void
}

/**
 * Null for those who are no administrators, and outside the provider.
 */
const MissingTextsContext = createContext<MissingTexts | null>(null)

/** Lets administrators fill in the texts that their screens turned out to lack. */
export function MissingTextsProvider({ children }: { children: ReactNode }) {
  const i18n = useContext(I18nContext)
  const { isAdmin } = useAuth()
  // The memory lives in this object, so without the memo each render would forget what was asked
  // before.
  const watched = useMemo(() => (isAdmin ? watchTexts(i18n) : null), [isAdmin, i18n])
  const [isOpen, setIsOpen] = useState(false)
  const node = useAtomValue(missingNodeAtom, { store: i18n.store })
  const context = useMemo(
    () => watched && { listMissing: watched.listMissing, openWindow: () => setIsOpen(true) },
    [watched],
  )

  return (
    <MissingTextsContext value={context}>
      <I18nContext value={watched?.bundles ?? i18n}>{children}</I18nContext>
      {watched && isOpen && (
        <MissingTextsWindow
          texts={watched.listMissing()}
          onChoose={(missing) =>
            i18n.showSaveMissingNodeModal({ ...missing, onSaved: (text) => watched.fillIn(missing, text) })
          }
          onClose={() => setIsOpen(false)}
        />
      )}
      {node && <SetTranslationWindow {...node} />}
    </MissingTextsContext>
  )
}

/** For the user's menu: the way to the missing texts, while there are any. */
export function useMissingTextsActions(): Action[] {
  // Remembering a key causes no render, so the count is that of the menu's last render. It lists
  // afresh each time, which drops texts that have arrived since.
  const t = useBundleTranslator('main.avatar-menu')
  const missingTexts = useContext(MissingTextsContext)
  const count = missingTexts?.listMissing().length
  if (!missingTexts || !count) return []
  return [
    {
      key: 'missing-texts',
      label: t('missing-texts', { count }),
      icon: 'text-size',
      variant: 'attention',
      onAction: missingTexts.openWindow,
    },
  ]
}
