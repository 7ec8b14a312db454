import { ThemeProvider } from '@emotion/react'
import { cleanup, render } from '@testing-library/react'
import { getDefaultStore } from 'jotai'
import type { ReactNode } from 'react'
import { afterEach, vi } from 'vitest'
import type { User } from '@/core/auth/user'
import { createBundles } from '@/core/i18n/bundles'
import { I18nContext } from '@/core/i18n/context'
import { createTestStore, type TestRecords } from '@/domain/store/testStore'
import { buildTheme } from '@/ui/theme/theme'
import attributes from '../../../locales/nl/attributes.json'
import client from '../../../locales/nl/client.json'
import enums from '../../../locales/nl/enums.json'
import filters from '../../../locales/nl/filters.json'
import modules from '../../../locales/nl/modules.json'
import staff from '../../../locales/nl/staff.json'
import words from '../../../locales/nl/words.json'

const theme = buildTheme()
const store = getDefaultStore()
const bundles = createBundles(store)
for (const [name, nodes] of Object.entries({
  attributes,
  client,
  enums,
  filters,
  modules,
  staff,
  words,
})) {
  store.set(bundles.bundleFamily(name), { name, nodes, isFetching: false })
}
const texts = { ...bundles, loadBundles: async () => {}, showSaveMissingNodeModal: () => {} }

// what still loads after a test would have no window to show in
afterEach(cleanup)

/** Shows one thing at a time to a signed-in user, in Dutch, on a store of these records. */
export function renderForUser(content: ReactNode, records: TestRecords = {}, user: Partial<User> = {}) {
  cleanup()
  const { wrapper: Store } = createTestStore(records, { type: 'Staff', ...user })
  const wrapper = ({ children }: { children: ReactNode }) => (
    <I18nContext value={texts}>
      <ThemeProvider theme={theme}>
        <Store>{children}</Store>
      </ThemeProvider>
    </I18nContext>
  )
  return render(content, { wrapper })
}

/** The text that a user reads; icons by their names. */
export function readText(container: HTMLElement): string {
  for (const icon of container.querySelectorAll('[data-icon]')) {
    icon.replaceWith(`<${icon.getAttribute('data-icon')}>`)
  }
  return container.textContent ?? ''
}

/** What waits to be seen comes into view by these, in its order; a test's file takes away its globals. */
export function hideUntilSeen(): (() => void)[] {
  const appear: (() => void)[] = []
  class Observer {
    constructor(callback: (entries: { isIntersecting: boolean }[]) => void) {
      appear.push(() => callback([{ isIntersecting: true }]))
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('IntersectionObserver', Observer)
  return appear
}
