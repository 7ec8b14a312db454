let last = 0

/** A fresh text that no other call on this page gives. */
export const uniqueId = (): string => `${(++last).toString(36)}-${Math.random().toString(36).slice(2, 10)}`
