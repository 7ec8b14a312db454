const secretKey = /passw|passcode|wachtwoord|secret|token|api_?key|private_?key|(^|_)pin(_?codes?|s)?(_|$)/

const toSnakeCase = (key: string) =>
  key
    .replace(/([a-z\d])([A-Z])/g, '$1_$2')
    .replaceAll('-', '_')
    .toLowerCase()

/**
 * The JSON text of some data, in which passwords, codes and keys can't be read. The names of further secrets
 * are given in snake case.
 */
export function toMaskedJson(data: unknown, otherSecrets?: RegExp): string {
  const isSecret = (key: string) => [secretKey, otherSecrets].some((names) => names?.test(toSnakeCase(key)))
  return JSON.stringify(data, (key, value) => (value && isSecret(key) ? '•••' : value), 4) ?? ''
}
