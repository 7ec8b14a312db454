// @vitest-environment jsdom
import { render } from '@testing-library/react'
import { createStore } from 'jotai'
import { expect, test } from 'vitest'
import { z } from 'zod/v3'
import { createBundles } from '@/core/i18n/bundles'
import { I18nContext } from '@/core/i18n/context'
import { LocaleProvider } from '@/core/i18n/locale'
import texts from '../../../../locales/nl/validation.json'
import type { FieldError } from '../engine/form'
import { validateSchema } from './schemaValidator'
import { ValidationMessage } from './ValidationMessage'

/**
 * Gives the problems of a single value. The value sits under "field" and the base path is
 * "docs.0", so they are expected under "docs.0.field"; a problem reported at another path gives an
 * empty list here, and the test fails.
 */
const findErrors = (schema: z.ZodTypeAny, value: unknown) => {
  const result = validateSchema({ field: value }, z.object({ field: schema }), 'docs.0')
  return result.success ? [] : (result.errors['docs.0.field'] ?? [])
}

/**
 * Renders the message with the real Dutch texts. They are put in the store before the render,
 * because `loadBundles` does nothing here.
 */
function readMessage(error: FieldError) {
  const store = createStore()
  const bundles = createBundles(store)
  store.set(bundles.bundleFamily('validation'), { name: 'validation', nodes: texts, isFetching: false })
  const context = { ...bundles, loadBundles: async () => {}, showSaveMissingNodeModal: () => {} }
  const { container } = render(
    <LocaleProvider>
      <I18nContext value={context}>
        <ValidationMessage error={error} />
      </I18nContext>
    </LocaleProvider>,
  )
  return container.textContent
}

// Each row holds a schema, a value, the expected message and the text shown for it. An empty
// string under `min(8)` gets the key of a missing value, while "kort", with 4 characters, is told
// the limit of 8. Under `min(1)` the empty string keeps its own key. The rows with "Verplicht"
// give their own message, which has no "@" and so is shown untranslated.
test.each([
  [z.string().min(1), '', '@too_small.string', 'Vul dit in.'],
  [z.string().min(8), '', '@invalid_type.string.undefined', 'Vul dit in.'],
  [z.string().min(8), 'kort', '@too_small.string', 'Vul minstens 8 tekens in.'],
  [z.string(), undefined, '@invalid_type.string.undefined', 'Vul dit in.'],
  [z.string().email(), 'x', '@invalid_string.email', 'Dit is geen geldig e-mailadres.'],
  [z.string().startsWith('NL'), 'BE', '@invalid_string.startsWith', 'Dit is niet goed geschreven.'],
  [z.number().max(5), 6, '@too_big.number', 'Dit getal is te hoog: de grens is 5.'],
  [z.number().int(), 1.5, '@invalid_type.integer.float', 'Vul een heel getal in.'],
  [z.enum(['New', 'Old']), undefined, '@invalid_type.enum.undefined', 'Maak een keuze.'],
  [z.literal(true), false, '@invalid_literal.true.false', 'Vink dit aan om verder te gaan.'],
  [z.array(z.string()).min(2), [], '@too_small.array', 'Er zijn er minstens 2 nodig.'],
  [z.string().refine(() => false), '', '@custom', 'Dit klopt niet helemaal.'],
  [z.string().min(1, 'Verplicht'), '', 'Verplicht', 'Verplicht'],
  [z.string({ required_error: 'Verplicht' }), undefined, 'Verplicht', 'Verplicht'],
])('tells what is wrong with a value (%#)', (schema, value, message, text) => {
  const [error, ...others] = findErrors(schema, value)
  // One mistake must give exactly one problem, or a field would show several lines for it.
  expect(others).toEqual([])
  expect(error?.message).toBe(message)
  expect(error && readMessage(error)).toBe(text)
})
