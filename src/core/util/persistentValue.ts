/** The JSON value stored under a key of local storage; undefined when there is none or it can't be read. */
export function readStored<Value>(key: string): Value | undefined {
  try {
    const text = localStorage.getItem(key)
    return text === null ? undefined : (JSON.parse(text) as Value)
  } catch (error) {
    console.warn(`Failed reading "${key}"`, error)
    return undefined
  }
}

/** Stores a value as JSON, or removes the entry when there is no value. */
export function writeStored(key: string, value: unknown): void {
  try {
    if (value === undefined || value === null) localStorage.removeItem(key)
    else localStorage.setItem(key, JSON.stringify(value))
  } catch (error) {
    console.warn(`Failed writing "${key}"`, error)
  }
}
