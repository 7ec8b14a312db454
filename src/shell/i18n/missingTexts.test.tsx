// @vitest-environment jsdom
import { screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { createStore } from 'jotai'
import { afterEach, expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { AuthContext, type Authentication } from '@/core/auth/context'
import { createBundles } from '@/core/i18n/bundles'
import { I18nContext, type I18nContextValue, missingNodeAtom } from '@/core/i18n/context'
import { LocaleProvider } from '@/core/i18n/locale'
import { useBundleTranslator, useI18n } from '@/core/i18n/useI18n'
import { FeedbackProvider } from '@/ui/feedback/FeedbackProvider'
import { ActionList } from '@/ui/menus/ActionList'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { MissingTextsProvider, useMissingTextsActions } from './MissingTextsProvider'

// Removes the stub of fetch.
afterEach(() => vi.unstubAllGlobals())

/**
 * Asks for one text that is missing, staff.pages.title, and two that exist, so the tests can see
 * that just the first is reported.
 */
function Page() {
  const t = useBundleTranslator('staff.pages')
  const { word } = useI18n()
  return (
    <p>
      {t('title')} {t('known')} {word('hello')}
    </p>
  )
}

/**
 * Has to come after Page in the tree: it counts the missing texts while it renders, and by then
 * Page must have asked for its own.
 */
const Menu = () => <ActionList items={useMissingTextsActions()} />

function renderPage(isAdmin: boolean) {
  const store = createStore()
  const bundles = createBundles(store)
  // Puts a bundle in the store as if it had been fetched already.
  const fill = (name: string, nodes: object) =>
    store.set(bundles.bundleFamily(name), { name, nodes: { ...nodes }, isFetching: false })
  fill('staff', { pages: { known: 'Bekend' } })
  fill('words', { hello: 'Hallo' })
  fill('main', { 'avatar-menu': { 'missing-texts': 'Ontbreekt' } })
  const texts: I18nContextValue = {
    ...bundles,
    // Nothing is loaded, so the only request that can reach the stub is the save.
    loadBundles: async () => {},
    // Writes to the same store that the provider reads, which is what makes the form appear.
    showSaveMissingNodeModal: (missing) => store.set(missingNodeAtom, missing),
  }
  renderInTheme(
    <LocaleProvider>
      <AuthContext value={{ isAdmin } as Authentication}>
        <I18nContext value={texts}>
          <FeedbackProvider>
            <MissingTextsProvider>
              <Page />
              <Menu />
            </MissingTextsProvider>
          </FeedbackProvider>
        </I18nContext>
      </AuthContext>
    </LocaleProvider>,
  )
}

test('an administrator fills in a text that a page lacks', async () => {
  const requests: unknown[] = []
  // Sets the tenant's part of the addresses that requests are sent to.
  setTenantUrlPrefix(3)
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    // Keeps the part after /actions/, which is the action's name, and the data sent with it.
    requests.push([url.split('/actions/')[1], JSON.parse(String(body))])
    return Response.json({})
  })
  renderPage(true)
  await userEvent.click(screen.getByRole('button', { name: 'Ontbreekt' }))
  // The item is found by its place, the bundle and prefix below the key.
  await userEvent.click(screen.getByRole('button', { name: /staff.pages/ }))

  const [submit] = screen.getAllByRole('button', { name: 'Vertaling instellen' })
  // A first try with an empty translation, which validation must hold back: no request has gone
  // out afterwards.
  await userEvent.click(submit!)
  expect(requests).toEqual([])
  expect(screen.getByDisplayValue('pages.title')).toHaveProperty('readOnly', true)
  await userEvent.type(screen.getByRole('textbox', { name: '[translation]' }), 'Diensten')
  await userEvent.click(submit!)

  // The page shows the new text without loading anything again, because fillIn merges it into the
  // bundle in the store. Bekend still being there shows that the merge keeps the neighbouring
  // texts.
  await waitFor(() => screen.getByText('Diensten Bekend Hallo'))
  // The path includes the prefix, though Page asked for title alone.
  const data = { locale: 'nl', bundle: 'staff', path: 'pages.title', translation: 'Diensten' }
  expect(requests).toEqual([['i18n/save_translation', data]])
  expect(screen.queryByDisplayValue('pages.title')).toBeNull()
})

test('others are not bothered with missing texts', () => {
  renderPage(false)
  // getByText throws when it finds nothing, so this line is a check in itself: the key still shows
  // in brackets, but nobody is offered a way to fill it in.
  screen.getByText('[title] Bekend Hallo')
  expect(screen.queryByRole('button')).toBeNull()
})
