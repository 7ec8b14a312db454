import Fuse from 'fuse.js'

export interface RecordSearch {
  /** Reads the records, so that the first search needn't. */
  prepare: () => void
  /** The records that match a text, which may be typed wrongly; best first. */
  find: (text: string) => readonly object[]
}

const settings = { threshold: 0.2, ignoreLocation: true, minMatchCharLength: 2 }

export function createRecordSearch(records: readonly object[], attributes: readonly string[]): RecordSearch {
  let index: Fuse<object> | undefined
  const getIndex = () => {
    index ??= new Fuse(records, { ...settings, keys: [...attributes] })
    return index
  }
  return {
    prepare: getIndex,
    find: (text) =>
      getIndex()
        .search(text)
        .map(({ item }) => item),
  }
}
