import { atom } from 'jotai'

/** Why the platform gives no answers at this moment; null while it does. */
export const platformAbsenceAtom = atom<'unreachable' | 'maintenance' | null>(null)

/** A request got no answer since the last one that did, or since the user closed the notice about it. */
export const hasFailedAtom = atom(false)

/** Whether there are screens in which someone may be halfway through something. */
export const hasWorkAtom = atom(false)
