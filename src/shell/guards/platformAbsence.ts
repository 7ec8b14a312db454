import { atom } from 'jotai'

/** Why the platform gives no answers at this moment; null while it does. */
export const platformAbsenceAtom = atom<'unreachable' | 'maintenance' | null>(null)

/** A request got no answer since the last one that did, or since the user closed the notice about it. */
export const hasFailedAtom = atom(false)

/** How many screens there are in which someone may be halfway through something. */
export const workCountAtom = atom(0)
export const hasWorkAtom = atom((get) => get(workCountAtom) > 0)
