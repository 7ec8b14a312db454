function addKey(path: number, key: string): number {
  for (const letter of `.${key}`) path = (path * 31 + letter.charCodeAt(0)) % 2_147_483_647
  return path
}

/** A number for the keys of texts, whatever their order; an agency may word the texts its own way. */
export function sumKeys(texts: unknown, path = 1): number {
  if (typeof texts === 'string') return path
  return Object.entries(texts ?? {}).reduce((sum, [key, text]) => sum + sumKeys(text, addKey(path, key)), 0)
}
