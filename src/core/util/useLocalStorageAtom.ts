import { atom, type PrimitiveAtom } from 'jotai'
import { useState } from 'react'
import { readStored, readStoredText, writeStored } from './persistentValue'

interface StoredAtomOptions<Value> {
  key: string
  default: Value
  /** Whether what another version of the app stored can be used. */
  isUsable: (value: unknown) => value is Value
}

function createStoredAtom<Value>(options: StoredAtomOptions<Value>): PrimitiveAtom<Value> {
  const { key, isUsable } = options
  const stored = readStoredText(key) === null ? undefined : readStored(key, isUsable)
  const valueAtom = atom(stored === undefined ? options.default : stored)
  return atom(
    (get) => get(valueAtom),
    (get, set, change) => {
      set(valueAtom, change)
      writeStored(key, get(valueAtom), true)
    },
  )
}

/** An atom of the component's own that starts with what is in local storage and stores every later value. */
export const useLocalStorageAtom = <Value>(options: StoredAtomOptions<Value>): PrimitiveAtom<Value> =>
  useState(() => createStoredAtom(options))[0]
