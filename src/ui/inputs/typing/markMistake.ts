/** What the frame and the element of an input show of a mistake; nothing without a message. */
export const markMistake = (message: string | undefined) =>
  message
    ? {
        frame: { isValid: false, errorTooltip: message },
        element: { 'aria-invalid': true, 'aria-description': message },
      }
    : { frame: {}, element: {} }
