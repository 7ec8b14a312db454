/*
 * Keeps the user's interface choices in atoms and sends each change to the platform. The provider
 * makes a set of atoms from the user's stored flags, and the hook picks the atom of one flag from
 * the nearest provider. Reading falls back to a default, and writing changes the local value
 * first.
 */
import { atom, useAtom, type WritableAtom } from 'jotai'
import { atomFamily } from 'jotai-family'
import { createContext, type ReactNode, useContext, useMemo } from 'react'
import { postAction } from '@/core/actions/postAction'
import { useAuth } from '@/core/auth/context'
import type { UserInterfaceFlags } from '@/core/auth/user'

/** What the interface remembers of a user on every device. */
interface UiFlags {
  last_used_pool_view: NonNullable<UserInterfaceFlags['last_used_pool_view']>
}

export type UiFlag = keyof UiFlags
type FlagValue = UiFlags[UiFlag]

const defaultFlags: Partial<UiFlags> = { last_used_pool_view: 'planning' }

export function uiFlagDefault(flag: UiFlag): FlagValue {
  const value = defaultFlags[flag]
  // Each flag needs an entry in defaultFlags, or reading it fails here while it has no stored
  // value.
  if (value === undefined) throw new Error(`Unknown UiFlag: ${flag}`)
  return value
}

function createFlagSelectors(initialFlags: UserInterfaceFlags | null | undefined) {
  const flagsAtom = atom<Partial<UiFlags>>(initialFlags ?? {})
  // The family returns the same atom for the same flag, so components that use a flag share one
  // value and useAtom keeps its subscription between renders.
  const flagSelectorFamily: (flag: UiFlag) => WritableAtom<FlagValue, [FlagValue], void> = atomFamily(
    (flag: UiFlag) =>
      atom(
        (get) => get(flagsAtom)[flag] ?? uiFlagDefault(flag),
        (_, set, value: FlagValue) => {
          // Set before the request goes out, so the interface doesn't wait for the answer, and
          // copied so that other flags keep their values.
          set(flagsAtom, (flags) => ({ ...flags, [flag]: value }))
          // at worst the choice is forgotten at the next start
          postAction('set_ui_flag', { key: flag, json_value: JSON.stringify(value) }).catch(() => {})
        },
      ),
  )
  return { flagSelectorFamily }
}

const UiFlagsContext = createContext<ReturnType<typeof createFlagSelectors> | null>(null)

/** Holds the signed-in user's flags; a newer copy of the user's record brings its own. */
export function UiFlagsProvider({ children }: { children: ReactNode }) {
  const { user } = useAuth()
  // A new user object replaces the atoms, and with them any local value that its ui_flags don't
  // contain.
  const selectors = useMemo(() => createFlagSelectors(user?.ui_flags), [user])
  return <UiFlagsContext value={selectors}>{children}</UiFlagsContext>
}

function useUiFlagsContext() {
  const selectors = useContext(UiFlagsContext)
  if (!selectors) throw new Error('UI flags need a UiFlagsProvider')
  return selectors
}

export const useUiFlag = (flag: UiFlag) => useAtom(useUiFlagsContext().flagSelectorFamily(flag))
