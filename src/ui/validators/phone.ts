const looksLikePhoneNumber = (text: string) => /^\+?[\d\s().-]{8,}$/.test(text)

let check = looksLikePhoneNumber

/** Takes over the check of the phone input, which knows the numbers of every country: too much for the start. */
export function setPhoneCheck(exists: (text: string) => boolean): void {
  check = exists
}

/** Whether a text is a phone number; once a phone input has shown, one that exists. */
export const isValidPhone = (text: string): boolean => check(text)
