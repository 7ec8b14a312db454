/**
 * A name as it is written: hidden signs that turn text around can make "exe.png" of a program, and turn the words
 * that follow the name as well.
 */
export const toReadableName = (name: string | null | undefined): string =>
  (name ?? '').replace(/[\u202a-\u202e\u2066-\u2069]/g, '')
