import { atom, type PrimitiveAtom } from 'jotai'
import { createContext, type ReactNode, useContext, useMemo, useState } from 'react'
import { compact } from '@/core/util/lists'

interface NameScope {
  name?: string
  /** Follows every full name in this scope: ".nl" where each language has its own inputs. */
  nameSuffix?: string
}

const FieldNameScopeContext = createContext<NameScope>({})

interface GivenName {
  name?: string
  /** The input takes the focus when it appears. */
  autoFocus?: boolean
}

interface GivenField extends GivenName {
  /** See `useOwnsField`. */
  ownerAtom?: PrimitiveAtom<number>
}

const FieldNameContext = createContext<GivenField>({})

/** The name that the field around an input gives it. */
export const useGivenFieldName = (): GivenField => useContext(FieldNameContext)

const joinNames = (...names: (string | undefined)[]) => compact(names).join('.') || undefined

/** A field's full path in the form; without a name it takes that of the field around it. */
export function useFieldName(name?: string, scoped = true): string | undefined {
  const scope = useContext(FieldNameScopeContext)
  const given = useGivenFieldName()
  const ownName = name || given.name
  const fullName = ownName && joinNames(scoped ? scope.name : undefined, ownName)
  return fullName && `${fullName}${scope.nameSuffix ?? ''}`
}

interface FieldNameProviderProps extends GivenName {
  children?: ReactNode
}

/** Gives the inputs below their name, so that they need none themselves. */
export function FieldNameProvider({ name, autoFocus, children }: FieldNameProviderProps) {
  const [ownerAtom] = useState(() => atom(Number.POSITIVE_INFINITY))
  const given = useMemo(
    () => ({ name, autoFocus, ownerAtom: name ? ownerAtom : undefined }),
    [name, autoFocus, ownerAtom],
  )
  return <FieldNameContext value={given}>{children}</FieldNameContext>
}

interface FieldNameScopeProps extends NameScope {
  /** Starts afresh, outside the scopes around it. */
  clear?: boolean
  children?: ReactNode
}

/** Puts its name before those of all fields below. */
export function FieldNameScope({ name, nameSuffix, clear, children }: FieldNameScopeProps) {
  const parent = useContext(FieldNameScopeContext)
  const fullName = joinNames(clear ? undefined : parent.name, name)
  const scope = useMemo(() => ({ name: fullName, nameSuffix }), [fullName, nameSuffix])
  return <FieldNameScopeContext value={scope}>{children}</FieldNameScopeContext>
}
