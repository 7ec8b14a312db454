import Fuse from 'fuse.js'

export type RecordSearch = (text: string) => readonly object[]

const settings = { threshold: 0.2, ignoreLocation: true, minMatchCharLength: 2 }

/** Finds records by a text that may be typed wrongly, best first. */
export function createRecordSearch(records: readonly object[], attributes: readonly string[]): RecordSearch {
  let index: Fuse<object> | undefined
  return (text) => {
    // most lists are never searched
    index ??= new Fuse(records, { ...settings, keys: [...attributes] })
    return index.search(text).map(({ item }) => item)
  }
}
