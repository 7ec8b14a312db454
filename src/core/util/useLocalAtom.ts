import { type Atom, atom, type Getter, type PrimitiveAtom } from 'jotai'
import { atomFamily } from 'jotai-family'
import { type DependencyList, useMemo, useState } from 'react'
import { uniqueId } from './uniqueId'

type FamilyKey = string | number

interface AtomOptions<Value> {
  key: string
  default: Value
}

interface SelectorOptions<Value> {
  key: string
  get: (get: Getter) => Value
}

interface SelectorFamilyOptions<Key extends FamilyKey, Value> {
  key: string
  get: (member: Key) => (get: Getter) => Value
}

function labelled<Labelled extends Atom<unknown>>(labelledAtom: Labelled, key: string): Labelled {
  labelledAtom.debugLabel = `[${uniqueId()}]-${key}`
  return labelledAtom
}

/** An atom of the component's own, which it can hand to others. */
export function useLocalAtom<Value>(options: AtomOptions<Value>): PrimitiveAtom<Value> {
  return useState(() => labelled(atom(options.default) as PrimitiveAtom<Value>, options.key))[0]
}

/** An atom of the component's own for each key. */
export function useLocalAtomFamily<Key extends FamilyKey, Value>(
  options: AtomOptions<Value>,
): (member: Key) => PrimitiveAtom<Value> {
  return useState(() =>
    atomFamily((member: Key) =>
      labelled(atom(options.default) as PrimitiveAtom<Value>, `${options.key}-${member}`),
    ),
  )[0]
}

/** A derived atom of the component's own, made anew whenever a dependency changes. */
export function useLocalSelector<Value>(
  options: SelectorOptions<Value>,
  dependencies: DependencyList = [],
): Atom<Value> {
  // biome-ignore lint/correctness/useExhaustiveDependencies: the caller says what the selector depends on
  return useMemo(() => labelled(atom(options.get), options.key), dependencies)
}

/** A derived atom of the component's own for each key. @public */
export function useLocalSelectorFamily<Key extends FamilyKey, Value>(
  options: SelectorFamilyOptions<Key, Value>,
): (member: Key) => Atom<Value> {
  return useState(() =>
    atomFamily((member: Key) => labelled(atom(options.get(member)), `${options.key}-${member}`)),
  )[0]
}
