/** For searching: lower case and without accents, so that "Zoë" is found by "zoe". */
export const simplifyText = (text: string): string =>
  text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase()
