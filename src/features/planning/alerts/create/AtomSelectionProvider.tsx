import { type PrimitiveAtom, useAtom } from 'jotai'
import type { ReactNode } from 'react'
import type { RecordId } from '@/domain/records/values'
import { SelectionProvider } from '@/ui/selection/SelectionProvider'

interface AtomSelectionProviderProps {
  atom: PrimitiveAtom<RecordId[]>
  allowedKeys?: readonly RecordId[]
  children?: ReactNode
}

/** A selection of records that outlives the list in which it is made. */
export function AtomSelectionProvider({ atom, ...selection }: AtomSelectionProviderProps) {
  const [ids, setIds] = useAtom(atom)
  return (
    <SelectionProvider
      {...selection}
      selection={ids}
      onChangeSelection={(keys) => setIds(keys.map(Number))}
    />
  )
}
