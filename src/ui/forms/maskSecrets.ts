const secretKey = /passw|passcode|wachtwoord|secret|token|api_?key|private_?key|(^|_)pin(_?codes?|s)?(_|$)/

const toSnakeCase = (key: string) =>
  key
    .replace(/([a-z\d])([A-Z])/g, '$1_$2')
    .replaceAll('-', '_')
    .toLowerCase()

/** Whether a key is that of a password, a code or the like. */
export const isSecretKey = (key: string): boolean => secretKey.test(toSnakeCase(key))

/**
 * The JSON text of some data, in which passwords, codes and keys can't be read. The names of further secrets
 * are given in snake case.
 */
export function toMaskedJson(data: unknown, otherSecrets?: RegExp): string {
  const isSecret = (key: string) => isSecretKey(key) || Boolean(otherSecrets?.test(toSnakeCase(key)))
  return JSON.stringify(data, (key, value) => (value && isSecret(key) ? '•••' : value), 4) ?? ''
}
