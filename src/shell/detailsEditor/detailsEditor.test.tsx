// @vitest-environment jsdom
import { ThemeProvider } from '@emotion/react'
import { cleanup, render, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { StrictMode } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { z } from 'zod/v3'
import { Router } from '@/core/router/context'
import { createMemoryHistory } from '@/core/router/history'
import { useForm } from '@/ui/forms/engine/useForm'
import { FormField } from '@/ui/forms/FormField'
import { TextInput } from '@/ui/inputs/text/TextInput'
import { useKeyboardShortcut } from '@/ui/keyboard/useKeyboardShortcut'
import { buildTheme } from '@/ui/theme/theme'
import { DetailsEditor } from './DetailsEditor'
import { DeleteModelDetailsSection, DetailsEditorSection } from './sections'

beforeEach(() => {
  vi.stubGlobal('matchMedia', () => ({ matches: true }))
  // Reports 800 by 600 as soon as something is observed. Without a size the pane would draw no
  // sections; with it they stand 650 pixels apart, 600 plus the default gap of 50.
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private readonly notify: (entries: object[]) => void) {}
      observe = () => this.notify([{ contentRect: { width: 800, height: 600 } }])
      disconnect = () => {}
    },
  )
})
afterEach(cleanup)

const theme = buildTheme()
/**
 * Both mocks are shared by all tests here and keep their calls until cleared.
 */
const handleSubmit = vi.fn()
const handleDelete = vi.fn()
const schema = z.object({ name: z.string().min(2), code: z.string().min(1) })

/**
 * Draws nothing and just listens for a key, to show whether a closed section still hears the
 * keyboard.
 */
function DeletableByKey() {
  useKeyboardShortcut('delete', handleDelete)
  return null
}

/**
 * The sections are deliberately out of order, and those of the form sit inside a `div`, so the
 * tests also cover the sorting and the search through nested elements.
 */
function Editor({ isTracking }: { isTracking: boolean }) {
  const form = useForm({ initialData: { name: '', code: '' }, validation: schema, onSubmit: handleSubmit })
  return (
    <DetailsEditor form={form} submit={{ label: 'Bewaar' }} trackSeenFormSectionIds={isTracking}>
      <DeleteModelDetailsSection model={{ id: 3, $model: 'ContractType' }} />
      <DetailsEditorSection id="uitleg" title="Uitleg" group="b">
        <DeletableByKey />
      </DetailsEditorSection>
      <div>
        <DetailsEditorSection id="algemeen" title="Algemeen" form>
          <FormField name="name" label="Naam">
            <TextInput />
          </FormField>
        </DetailsEditorSection>
        {isTracking && (
          <DetailsEditorSection id="velden" title="Velden" form>
            <FormField name="code" label="Code">
              <TextInput />
            </FormField>
          </DetailsEditorSection>
        )}
      </div>
    </DetailsEditor>
  )
}

function open(address: string, isTracking = true) {
  const history = createMemoryHistory(address)
  render(
    <StrictMode>
      <ThemeProvider theme={theme}>
        <Router history={history}>
          <Editor isTracking={isTracking} />
        </Router>
      </ThemeProvider>
    </StrictMode>,
  )
  return history
}

const readOpenSection = () => document.querySelector('nav [aria-current]')?.textContent

// An unknown id falls back to the first section. The expected order follows from the groups:
// "form", then "b", then "other", which holds the delete section although it comes first among the
// children.
test.each([
  ['/', 'Algemeen'],
  ['/?sectie=verwijderen', '[delete]'],
  ['/?sectie=onbekend', 'Algemeen'],
])('%s opens %s; the form comes first, then the other groups by name', (address, title) => {
  open(address)
  const titles = [...document.querySelectorAll('nav button')].map(({ textContent }) => textContent)
  expect(titles).toEqual(['Algemeen', 'Velden', 'Uitleg', '[delete]'])
  expect(readOpenSection()).toBe(title)
})

test('submits once every section of the form was seen, and goes back to the first with a problem', async () => {
  const user = userEvent.setup()
  open('/')
  // Only the first section has been seen, so its footer offers the way to the next one and no
  // submit yet.
  expect(screen.queryByText('Bewaar')).toBeNull()
  await user.click(screen.getByText('[on-to-x]'))
  await user.click(screen.getByText('Bewaar'))
  // Both fields are still empty and fail the schema, so submitting reveals the first problem, and
  // that opens its section.
  expect(handleSubmit).not.toHaveBeenCalled()
  await waitFor(() => expect(readOpenSection()).toBe('Algemeen'))
  await waitFor(() => expect(document.activeElement).toBe(screen.getByLabelText('Naam')))

  // Types into whatever has the focus, so it depends on the wait above for the name field.
  await user.keyboard('Flex')
  // Closed sections stay mounted on the strip, which is why this field is found while the other
  // section is open.
  await user.type(screen.getByLabelText('Code'), 'F')
  await user.click(screen.getByText('Bewaar'))
  expect(handleSubmit.mock.calls[0]?.[0]).toEqual({ name: 'Flex', code: 'F' })
})

test('the last section leads back to one that was passed over', async () => {
  const user = userEvent.setup()
  // Nothing follows this section, so the button takes the first unseen one instead, and the submit
  // stays away until that has been opened.
  open('/?sectie=velden')
  expect(screen.queryByText('Bewaar')).toBeNull()
  await user.click(screen.getByText('[on-to-x]'))
  expect(readOpenSection()).toBe('Algemeen')
  expect(screen.getByText('Bewaar')).toBeTruthy()
})

test.each([
  ['/', 0],
  ['/?sectie=uitleg', 1],
])('at %s a key reaches what listens in another section %d times', async (address, times) => {
  // Without this the calls of an earlier run would count towards this one.
  handleDelete.mockClear()
  open(address)
  await userEvent.keyboard('{Delete}')
  expect(handleDelete).toHaveBeenCalledTimes(times)
})

// With tracking off no section counts as unseen, so the submit shows from the start.
test('without tracking it submits at once', () => {
  open('/', false)
  expect(screen.getByText('Bewaar')).toBeTruthy()
})
