/** Modifiers and a key joined by ".", in lower case: "escape", "meta.shift.f". */
export type KeyboardShortcutString = string

export type KeyboardShortcuts = KeyboardShortcutString | readonly KeyboardShortcutString[]

const modifierKeyTests = {
  ctrl: (event: KeyboardEvent) => event.ctrlKey,
  shift: (event: KeyboardEvent) => event.shiftKey,
  alt: (event: KeyboardEvent) => event.altKey,
  meta: (event: KeyboardEvent) => event.metaKey,
}

type Modifier = keyof typeof modifierKeyTests

const modifiers = Object.keys(modifierKeyTests) as Modifier[]

const isModifier = (part: string): part is Modifier => part in modifierKeyTests

/** "ArrowUp" is "up"; a key without a name is "unknown". */
const normalizeKeyName = (key: string | undefined): string =>
  key ? key.replace(/^Arrow/, '').toLowerCase() : 'unknown'

export function matchesShortcut(shortcut: KeyboardShortcutString, event: KeyboardEvent): boolean {
  const parts = shortcut.split('.')
  const keys = parts.filter((part) => !isModifier(part))
  return (
    modifiers.every((modifier) => modifierKeyTests[modifier](event) === parts.includes(modifier)) &&
    keys.length === 1 &&
    keys[0] === normalizeKeyName(event.key)
  )
}

/** Whether keys pressed on an element are text that the user types. */
export function isTypingTarget(target: EventTarget | null): boolean {
  if (!(target instanceof HTMLElement)) return false
  return target.tagName === 'INPUT' || target.tagName === 'TEXTAREA' || target.isContentEditable
}
