import { isValidPhoneNumber } from 'react-phone-number-input'

/** Whether a text is a phone number that exists; without a country's code it is a Dutch one. */
export const isValidPhone = (text: string): boolean => isValidPhoneNumber(text, 'NL')
