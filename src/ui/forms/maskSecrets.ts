const secretKey = /passw|passcode|wachtwoord|secret|token|api_?key|private_?key|(^|_)pin(_?codes?|s)?(_|$)/

const isSecret = (key: string) =>
  secretKey.test(
    key
      .replace(/([a-z\d])([A-Z])/g, '$1_$2')
      .replaceAll('-', '_')
      .toLowerCase(),
  )

/** The JSON text of some data, in which passwords, codes and keys can't be read. */
export const toMaskedJson = (data: unknown): string =>
  JSON.stringify(data, (key, value) => (value && isSecret(key) ? '•••' : value), 4) ?? ''
