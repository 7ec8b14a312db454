/** Whether a text is a time of day, "00:00" to "23:59"; "24:00" only where a day may end with it. */
export const isValidTime = (text: string | null | undefined, allowMidnightAtEnd = false): boolean =>
  /^([01]\d|2[0-3]):[0-5]\d$/.test(text ?? '') || (allowMidnightAtEnd && text === '24:00')
