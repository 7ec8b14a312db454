import { type Atom, atom, useStore } from 'jotai'
import { createContext, type ReactNode, useContext, useLayoutEffect, useState } from 'react'
import { usePlainAtomValue } from '../util/usePlainAtomValue'

type Follow = <Value>(source: Atom<Value>) => Atom<Value>

const FollowContext = createContext<Follow>((source) => source)
const RestContext = createContext(false)
const CatchUpContext = createContext(() => {})

/** Whether a component stands in a part of the app that rests: nobody sees it. */
export const useIsResting = (): boolean => useContext(RestContext)

/** Gives what shows a part of the app that rests what has changed in the store since. */
export const useStoreCatchUp = (): (() => void) => useContext(CatchUpContext)

/** The value of an atom that reads the store; in a part of the app that rests, as it was when the rest began. */
export const useStoreValue = <Value,>(source: Atom<Value>): Value =>
  usePlainAtomValue(useContext(FollowContext)(source))

function createFollower(store: ReturnType<typeof useStore>) {
  const isResting = atom(false)
  const followers = new WeakMap<Atom<unknown>, Atom<unknown>>()

  function createFollowing<Value>(source: Atom<Value>): Atom<Value> {
    let latest: { value: Value } | undefined
    return atom((get) => {
      // asked without `get`, the source isn't followed: while nobody else does, its changes cost nothing
      if (!get(isResting)) latest = { value: get(source) }
      else latest ??= { value: store.get(source) }
      return latest.value
    })
  }

  function follow<Value>(source: Atom<Value>): Atom<Value> {
    const known = followers.get(source) ?? createFollowing(source)
    followers.set(source, known)
    // each is kept under its own source
    return known as Atom<Value>
  }

  function catchUp() {
    if (!store.get(isResting)) return
    store.set(isResting, false)
    store.set(isResting, true)
  }
  return { isResting, follow, catchUp }
}

interface StoreRestProps {
  isResting: boolean
  children: ReactNode
}

/** What stands in it doesn't follow the store while it rests; before it is seen again it has caught up. */
export function StoreRest({ isResting, children }: StoreRestProps) {
  const store = useStore()
  const [follower] = useState(() => createFollower(store))
  useLayoutEffect(() => store.set(follower.isResting, isResting), [store, follower, isResting])
  return (
    <RestContext value={isResting}>
      <FollowContext value={follower.follow}>
        <CatchUpContext value={follower.catchUp}>{children}</CatchUpContext>
      </FollowContext>
    </RestContext>
  )
}
