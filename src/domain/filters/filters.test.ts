// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react'
import { createStore, Provider } from 'jotai'
import { createElement, type ReactNode } from 'react'
import { expect, test, vi } from 'vitest'
import type { UserType } from '@/core/auth/user'
import { keyRecords } from '@/core/store/resource'
import type { AttributeEntry } from '@/domain/records/attributes'
import { createTestStore } from '@/domain/store/testStore'
import { optionsByModel } from './fixedOptions'
import { type FilterSettings, useFilterOptions } from './useFilterOptions'

/**
 * Groups are excluded because they hold other attributes and are nothing to filter by themselves.
 * The label equals the name, which marks it as coming from the configuration.
 */
const attribute = (type: Exclude<AttributeEntry['type'], 'group'>, name: string): AttributeEntry => ({
  type,
  name,
  label: { nl: name },
})

/**
 * Names end in a letter of their model, so a key in a result shows where it came from. Two
 * attributes of Shift test exclusion: custom_url by its type, custom_internal by its policies for
 * workers and clients.
 */
const records = {
  attributeConfigurations: [
    {
      id: 1,
      model: 'Shift',
      model_attributes: [
        attribute('text', 'custom_s'),
        attribute('url', 'custom_url'),
        { ...attribute('text', 'custom_internal'), policyWorker: 'None', policyClient: 'None' },
      ],
    },
    { id: 2, model: 'Job', model_attributes: [attribute('boolean', 'custom_j')] },
    { id: 3, model: 'Worker', model_attributes: [attribute('url', 'custom_w')] },
    { id: 4, model: 'Location', model_attributes: [attribute('enum', 'custom_l')] },
  ],
  documentTypes: [
    { id: 7, model_type: 'Worker', title: { nl: 'Diploma' } },
    { id: 8, model_type: 'Client', title: { nl: 'Inschrijving' } },
  ],
  contractTypes: [{ id: 5, title: 'Uitzendovereenkomst' }],
}

function renderOptions(model: string, userType: UserType, settings?: FilterSettings) {
  const { atoms, wrapper: Surroundings } = createTestStore(records, { type: userType })
  // A store of its own for each call keeps tests from sharing state, and returning it lets a test
  // change atoms after the first render.
  const store = createStore()
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(Provider, { store }, createElement(Surroundings, null, children))
  // settings are a new object at every render, as they are for most callers
  const { result, rerender } = renderHook(() => useFilterOptions(model, settings && { ...settings }), {
    wrapper,
  })
  return { result, rerender, atoms, store }
}

/**
 * Takes the same parameters as renderOptions and keeps just the keys of the first result.
 */
const keysOf = (...parameters: Parameters<typeof renderOptions>) =>
  renderOptions(...parameters).result.current.map(({ key }) => key)

test('workers filter shifts by custom attributes only, unless more is asked for', () => {
  expect(keysOf('Shift', 'Worker')).toEqual(['custom_s'])
  // Accepting every attribute brings back the url but not custom_internal, so filterAttributes
  // can't override a policy.
  expect(keysOf('Shift', 'Worker', { filterAttributes: () => true })).toEqual(['custom_s', 'custom_url'])
  const all = {
    includeLocationAndClientAttributes: true,
    includeJobAttributes: true,
    includeWorkerAttributes: true,
  }
  const keys = keysOf('Shift', 'Worker', all)
  // Only the two ends are pinned, which leaves the built-in worker fields in between free to
  // change.
  expect(keys.slice(0, 4)).toEqual(['custom_s', 'location.custom_l', 'job.custom_j', 'worker.id'])
  // The url attribute of the worker is listed although that of the shift is not. Of the document
  // types only 7 appears, because 8 belongs to clients.
  expect(keys.slice(-3)).toEqual([
    'worker.self_billing_is_enabled',
    'worker.custom_w',
    'worker.documentType:7',
  ])
})

test('an attribute that a user may not see is nothing to filter by', () => {
  const offersInternal = (userType: UserType) => keysOf('Shift', userType).includes('custom_internal')
  // Both policies are None, and staff still get the option.
  expect([offersInternal('Staff'), offersInternal('Client')]).toEqual([true, false])
})

test.each(['workers', 'clients'] as const)(
  'who makes a rule is warned of fields that %s don’t have',
  (usedBy) => {
    const settings = { includeWorkerAttributes: true, usedBy }
    const options = renderOptions('Shift', 'Staff', settings).result.current
    // Staff may use the field themselves, so it stays in the list and is marked by unfitFor
    // instead of being removed. It appears for both values of usedBy because it is closed to
    // workers and clients alike.
    expect(options.filter(({ unfitFor }) => unfitFor).map(({ key }) => key)).toEqual(['custom_internal'])
  },
)

test('staff choose several statuses, clients one', () => {
  // If the status option were gone, this would give undefined and the test would fail.
  const statusFor = (userType: UserType) =>
    renderOptions('Shift', userType).result.current.find(({ key }) => key === 'status')?.type
  expect([statusFor('Staff'), statusFor('Client')]).toEqual(['Array', 'Text'])
})

test('documents and contracts are offered by type', () => {
  // Document options come last, hence at(-1). The id returns both in the key and as
  // documentTypeId.
  expect(renderOptions('Client', 'Staff').result.current.at(-1)).toMatchObject({
    key: 'documentType:8',
    type: 'Document',
    documentTypeId: 8,
    group: 'documents',
    label: { nl: 'Inschrijving' },
  })
  expect(
    renderOptions('Shift', 'Staff', { includeWorkerAttributes: true }).result.current.at(-1)?.group,
  ).toBe('worker.documents')
  // On an array toMatchObject also checks the length, so contract types are the whole list. The
  // plain title of the record comes back as a translated value under "nl".
  expect(renderOptions('Contract', 'Staff').result.current).toMatchObject([
    { key: 'contractType:5', type: 'Contract', contractTypeId: 5, label: { nl: 'Uitzendovereenkomst' } },
  ])
})

test('the list stays the same one until the configuration changes', () => {
  const { result, rerender, atoms, store } = renderOptions('Shift', 'Staff', { includeJobAttributes: true })
  const before = result.current
  rerender()
  // Compares identity, not content. The rerender passed a fresh copy of the settings, so this
  // fails if the list is remembered by the settings object instead of by what it holds.
  expect(result.current).toBe(before)
  // act lets React handle the change to the store before the result is read again.
  act(() => {
    const changed = { id: 2, model: 'Job', model_attributes: [attribute('boolean', 'custom_new')] }
    store.set(atoms.attributeConfigurations!, keyRecords([changed]))
  })
  expect(result.current.map(({ key }) => key)).toContain('job.custom_new')
})

test('a rule asks for a province by choice: records hold “UT” where people would type “Utrecht”', () => {
  const settings = { includeLocationAndClientAttributes: true, includeWorkerAttributes: true }
  // An option that isn't a province becomes an empty list and disappears. A match is wrapped twice
  // because flatMap removes one level, which leaves a pair of key and type.
  const provincesOf = (model: string) =>
    renderOptions(model, 'Staff', settings).result.current.flatMap(({ key, type }) =>
      key.endsWith('province') ? [[key, type]] : [],
    )
  // Array is the type of a choice from a list; Text would let people type a name that no record
  // holds.
  expect(['Shift', 'Worker', 'Location'].flatMap(provincesOf)).toEqual([
    ['location_province', 'Array'],
    ['worker.address.province', 'Array'],
    ['address.province', 'Array'],
    ['address.province', 'Array'],
  ])
})

test('a model without options is reported', () => {
  // Replaces console.warn, which keeps the output quiet and records the calls.
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  expect(keysOf('ShiftAlert', 'Staff')).toEqual([])
  // Has to come before the next render: a known model with no options gives an empty list in
  // silence, and an unknown one gives the same list with a warning.
  expect(warn).not.toHaveBeenCalled()
  expect(keysOf('Planet', 'Staff')).toEqual([])
  expect(warn).toHaveBeenCalledExactlyOnceWith('useFilterOptions not implemented for "Planet"')
})

type Texts = { [key: string]: string | Texts }

const bundles = import.meta.glob<Texts>('/locales/nl/{filters,attributes}.json', {
  import: 'default',
  eager: true,
})

test('every option has a label of its own or that of its attribute', () => {
  // Looks for a text at the full path first, then for the last name alone among the attributes.
  // For "worker.address.province" on Shift the path is shift, worker, address, province, and the
  // fallback is "province".
  const isLabelled = (model: string, key: string) => {
    const path = [model.toLowerCase(), ...key.split('.')]
    // Stops at undefined when a step is absent or is already a text, so a path that is too long
    // doesn't throw.
    const own = path.reduce<string | Texts | undefined>(
      (texts, name) => (typeof texts === 'object' ? texts[name] : undefined),
      bundles['/locales/nl/filters.json'],
    )
    return typeof own === 'string' || path.at(-1)! in bundles['/locales/nl/attributes.json']!
  }
  // Models with fixed options join by themselves through optionsByModel; the five before them are
  // named by hand.
  const models = ['Worker', 'Shift', 'Location', 'Client', 'Job', ...Object.keys(optionsByModel)]
  // Options with a label from the configuration need no text and are skipped. A labelKey goes
  // before the key in the lookup, but a failure names the key, as in "Shift.status".
  const unlabelled = models.flatMap((model) =>
    (['Staff', 'Client'] as const)
      .flatMap((userType) => renderOptions(model, userType, { includeWorkerAttributes: true }).result.current)
      .filter(({ label, labelKey, key }) => !label && !isLabelled(model, labelKey ?? key))
      .map(({ key }) => `${model}.${key}`),
  )
  expect(unlabelled).toEqual([])
})
