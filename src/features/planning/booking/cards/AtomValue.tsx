import { type PrimitiveAtom, useAtom } from 'jotai'
import type { ReactNode } from 'react'

interface AtomValueProps<Value> {
  atom: PrimitiveAtom<Value>
  render: (state: { value: Value; setValue: (value: Value) => void }) => ReactNode
}

/** Draws anew only what shows the value. */
export function AtomValue<Value>({ atom, render }: AtomValueProps<Value>) {
  const [value, setValue] = useAtom(atom)
  // a value that is a function would be taken for an update
  return render({ value, setValue: (next) => setValue(() => next) })
}
