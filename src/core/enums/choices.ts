import { type Locale, type TranslationValue, translateValue } from '../i18n/translationValue'
import { toArray } from '../util/lists'

/**
 * One of the choices that a tenant lists for a field. Records hold its value, which stays when its texts are
 * changed; by default it is the Dutch text.
 */
export type Choice = string | (TranslationValue & { value?: string })

export const getChoiceValue = (choice: Choice): string =>
  typeof choice === 'string' ? choice : choice.value || translateValue(choice, 'nl')

/** The choice with other texts. */
export const renameChoice = (choice: Choice, texts: TranslationValue): Choice => ({
  ...texts,
  value: getChoiceValue(choice),
})

/** Adds a choice. One that is called as another was before gets a value of its own: records hold that of the other. */
export function addChoice(choices: readonly Choice[], added: Choice): Choice[] {
  const value = getChoiceValue(added)
  const isTaken = (candidate: string) => choices.some((choice) => getChoiceValue(choice) === candidate)
  if (!isTaken(value) || choices.some((choice) => translateValue(choice, 'nl') === value)) {
    return [...choices, added]
  }
  let number = 2
  while (isTaken(`${value} (${number})`)) number += 1
  const texts = typeof added === 'string' ? { nl: added } : added
  return [...choices, { ...texts, value: `${value} (${number})` }]
}

/** Records may also hold a text in the language of who made the choice. */
const findChoice = (choices: readonly Choice[], value: unknown): Choice | undefined =>
  choices.find((choice) => getChoiceValue(choice) === value) ??
  choices.find((choice) => typeof choice !== 'string' && Object.values(choice).includes(String(value)))

/** What a stored choice is called; one that is listed no more is its own name. */
export function nameChoice(
  choices: readonly Choice[] | null | undefined,
  value: unknown,
  locale: Locale,
): string {
  const choice = findChoice(choices ?? [], value)
  return choice === undefined ? String(value) : translateValue(choice, locale)
}

/** The same for a field that may hold several. */
export const nameChoices = (
  choices: readonly Choice[] | null | undefined,
  values: unknown,
  locale: Locale,
): string[] => toArray(values).map((value) => nameChoice(choices, value, locale))
