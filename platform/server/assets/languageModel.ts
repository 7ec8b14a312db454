/*
 * Answers chat completion requests by comparing words, without a model. A request is let through
 * when its key and organization match the Ai settings of some agency. The question is then read
 * from the end of the last message, each source value is held against the accepted labels, and the
 * matches go back as a fenced JSON block in an assistant message.
 */
import { z } from 'zod'
import { settingsOf } from '../../tenantSettings'
import { json } from '../http/answers'
import { parseBody, refuse } from '../http/refusal'
import { type Route, rootRoute } from '../http/routing'

const requestSchema = z.object({ messages: z.array(z.object({ content: z.string() })).min(1) })

const questionSchema = z.object({
  sourceValues: z.array(z.unknown()),
  acceptedValues: z.array(z.object({ value: z.unknown(), label: z.string() })),
})

const listWords = (text: string): string[] => text.toLowerCase().match(/[\p{L}\d]+/gu) ?? []

/** As a careful model would: sure of the same words, less so of some of them. */
function matchValue(sourceValue: unknown, accepted: z.output<typeof questionSchema>['acceptedValues']) {
  const words = listWords(String(sourceValue))
  // All words of the source must occur in the label, which may have more. The length check is
  // needed because every is true for an empty list, so an empty source would fit all labels.
  const candidates = accepted.filter(({ label }) => {
    const known = listWords(label)
    return words.length > 0 && words.every((word) => known.includes(word))
  })
  const [first] = candidates
  if (!first) return []
  // With "kok", the labels "Kok" and "Kok zelfstandig" give the first at 100, as it has the same
  // number of words; "Kok junior" and "Kok senior" give the first at 60.
  const isSame = candidates.length === 1 || listWords(first.label).length === words.length
  return isSame
    ? { sourceValue, targetValue: first.value, confidence: 100 }
    : { sourceValue, targetValue: first.value, confidence: 60, comment: 'Er zijn er meer die hierop lijken.' }
}

/** Stands in for the language model that an agency uses with its own key. */
export const languageModelRoutes: Route[] = [
  rootRoute('POST /chat/completions', ({ platform, headers, body }) => {
    const isKnown = platform.agencies.some(({ database }) => {
      // The key itself is tested first, so an agency without one isn't matched by a header that
      // reads "Bearer undefined".
      const { open_ai_api_key: key, open_ai_organization: organization } = settingsOf(database, 'Ai')
      return (
        key && headers.authorization === `Bearer ${key}` && headers['openai-organization'] === organization
      )
    })
    if (!isKnown) throw refuse(401, 'Incorrect API key provided.')
    const prompt = parseBody(requestSchema, body).messages.at(-1)?.content ?? ''
    // The JSON is what follows the last blank line of the prompt, so it must not hold a blank line
    // itself. JSON.parse skips the two leading newlines.
    const question = parseBody(questionSchema, JSON.parse(prompt.slice(prompt.lastIndexOf('\n\n'))))
    // A value without a match gives an empty list, which flatMap drops from the result.
    const matches = question.sourceValues.flatMap((value) => matchValue(value, question.acceptedValues))
    const content = `\`\`\`json\n${JSON.stringify(matches)}\n\`\`\``
    return json({ choices: [{ message: { role: 'assistant', content } }] })
  }),
]
