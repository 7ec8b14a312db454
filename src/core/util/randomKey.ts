/** A key to store with something new, unlike any that another device makes; of 32 characters at most. */
export const randomKey = (length: number): string => crypto.randomUUID().replaceAll('-', '').slice(0, length)
