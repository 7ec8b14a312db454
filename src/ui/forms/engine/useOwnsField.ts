import { type Atom, atom, useAtomValue, useStore } from 'jotai'
import { useLayoutEffect, useMemo, useState } from 'react'
import { useGivenFieldName } from './fieldName'

const nobody = Number.POSITIVE_INFINITY
const boundPlace = 0

let lastPlace = boundPlace

const yes = atom(true)
const no = atom(false)

/**
 * Whether the label and messages of the field around an input are its own. In a named field they belong to
 * the input that is bound to it, or else to the first that has a value of its own.
 */
export function useOwnsField(name: string | undefined, isControlled: boolean): boolean {
  const given = useGivenFieldName()
  const { ownerAtom } = given
  // an input is drawn before those that it is made of, and before those that follow it
  const [drawnAt] = useState(() => ++lastPlace)
  const isBound = name === given.name || (!isControlled && !name)
  const isOfOther = !isBound && Boolean(name)
  const place = isBound ? boundPlace : drawnAt

  const store = useStore()
  useLayoutEffect(() => {
    if (!ownerAtom || isOfOther) return
    store.set(ownerAtom, (owner) => Math.min(owner, place))
    return () => store.set(ownerAtom, (owner) => (owner === place ? nobody : owner))
  }, [store, ownerAtom, isOfOther, place])

  const ownsAtom = useMemo((): Atom<boolean> => {
    if (!ownerAtom || isBound) return yes
    return isOfOther ? no : atom((get) => get(ownerAtom) === place)
  }, [ownerAtom, isBound, isOfOther, place])
  return useAtomValue(ownsAtom)
}
