import { atom, useAtomValue, useStore } from 'jotai'
import { useCallback, useEffect, useLayoutEffect } from 'react'
import { useEnclosingForm } from './context'
import { useFieldName } from './fieldName'
import type { FieldError, FieldState, FormApi } from './form'

export interface FieldBinding<Value = unknown> {
  value: Value
  setValue: (next: Value | ((current: Value) => Value)) => void
  /** The full path in the form. */
  fieldName: string
  errors?: FieldError[]
  clearErrors: () => void
}

const noFieldAtom = atom<FieldState, [FieldState], void>({ value: undefined }, () => {})

type Register = FormApi['register']

/** Fields that appear together register together: one by one, a long form would be slow to open. */
const waitingFields = new WeakMap<Register, Map<string, string | undefined>>()

function queueField(register: Register, path: string, label?: string): void {
  const fields = waitingFields.get(register) ?? new Map<string, string | undefined>()
  waitingFields.set(register, fields.set(path, label || fields.get(path)))
}

function registerWaitingFields(register: Register): void {
  const fields = waitingFields.get(register)
  if (!fields) return
  waitingFields.delete(register)
  register([...fields.keys()], undefined, [...fields.values()])
}

/** Makes the field part of the form's data; it stays so when the component goes. */
export function useRegisteredField(form: FormApi | null, path: string | undefined, label?: string): void {
  const register = form?.register
  useLayoutEffect(() => {
    if (register && path) queueField(register, path, label)
  }, [register, path, label])
  // every field is in the queue before the first of these effects runs
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs whenever the field is queued
  useEffect(() => {
    if (register) registerWaitingFields(register)
  }, [register, path, label])
}

/** The same for several fields that have no inputs of their own. The list may not be new at every render. */
export function useRegisteredFields({ register }: FormApi, paths: readonly string[]): void {
  useLayoutEffect(() => {
    for (const path of paths) queueField(register, path)
  }, [register, paths])
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs whenever the fields are queued
  useEffect(() => registerWaitingFields(register), [register, paths])
}

/** Binds to a field by its full path; without a form or path there is nothing to bind to. */
export function useBoundField<Value>(
  form: FormApi | null,
  path: string | undefined,
  label?: string,
): Omit<FieldBinding<Value>, 'fieldName'> {
  const store = useStore()
  const fieldAtom = form && path ? form.getFieldAtom(path) : noFieldAtom
  const { value, errors } = useAtomValue(fieldAtom)
  useRegisteredField(form, path, label)

  const setValue = useCallback(
    (next: Value | ((current: Value) => Value)) => {
      const { value, errors } = store.get(fieldAtom)
      store.set(fieldAtom, { value: next instanceof Function ? next(value as Value) : next, errors })
    },
    [store, fieldAtom],
  )
  const clearErrors = useCallback(
    () => store.set(fieldAtom, { value: store.get(fieldAtom).value }),
    [store, fieldAtom],
  )

  return { value: value as Value, setValue, errors, clearErrors }
}

/** Binds a component to one field of the form around it. */
export function useField<Value = unknown>(name: string, label?: string): FieldBinding<Value> {
  const form = useEnclosingForm('useField')
  const fieldName = useFieldName(name) ?? ''
  return { ...useBoundField<Value>(form, fieldName, label), fieldName }
}
