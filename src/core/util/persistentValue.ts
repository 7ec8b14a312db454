/** The text stored under a key; null too where the browser keeps its storage closed. */
export function readStoredText(key: string): string | null {
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}

/**
 * The JSON value stored under a key of local storage. Undefined when there is none, or none that can be used:
 * another version of the app may have stored it.
 */
export function readStored<Value>(
  key: string,
  isUsable: (value: unknown) => value is Value,
): Value | undefined {
  try {
    const value: unknown = JSON.parse(readStoredText(key) ?? 'null')
    return isUsable(value) ? value : undefined
  } catch (error) {
    console.warn('Failed to parse local storage value', key, error)
    return undefined
  }
}

/** Stores a value as JSON, or removes the entry when there is no value; null counts as one only if `keepNull`. */
export function writeStored(key: string, value: unknown, keepNull = false): void {
  try {
    if (value === undefined || (value === null && !keepNull)) localStorage.removeItem(key)
    else localStorage.setItem(key, JSON.stringify(value))
  } catch (error) {
    console.warn(`Failed writing "${key}"`, error)
  }
}
