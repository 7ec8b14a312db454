import { z } from 'zod/v3'
import { simplifyText } from '@/core/text/simplifyText'
import type { ImportCell, ImportColumnOption, ResolvedImportColumn } from '../importTypes'
import { cellText } from '../mapping/cellText'
import { requestAiCompletion } from './requestAiCompletion'
import type { AiAccess } from './useAiImportSettings'

const instruction = [
  'You are a data import tool for a staffing agency, used to map values from an Excel import to values that are accepted in the target database.',
  'You will receive a JSON object with a `sourceValues` array, and a `acceptedValues` array.',
  'Your goal is to map the source values to the accepted values.',
  'You will return a JSON array in this format: { sourceValue: any, targetValue: any, confidence: number, comment?: string }[].',
  'The confidence value is your indication of how good that specific match is, in a value between 0 and 100%.',
  'You can also add a comment for each entry, indicating why the confidence might not be 100% (so only add a comment if the confidence is below 100%).',
  'The comment should be in Dutch, understandable for the end user, who does not know about the acceptedValues array you got!',
  'Prevent false positives (so if there are multiple plausible options, return a low confidence).',
  'Your response will just contain the JSON array, and no other text or markup.',
  'You can leave out entries where you have not found a targetValue.',
  'If the targetValue is an object that has an `id` or `value` attribute, use that attribute as the value.',
].join(' ')

const lowestConfidence = 95

const plainValue = z.union([z.string(), z.number(), z.boolean()]).nullish().catch(undefined)

const answerSchema = z.array(
  z
    .object({
      sourceValue: plainValue,
      targetValue: plainValue,
      confidence: z.number().catch(0),
      comment: z.string().catch(''),
    })
    .catch({ confidence: 0, comment: '' }),
)

interface AiMappingInput {
  column: Pick<ResolvedImportColumn, 'options'>
  /** The different values of the source's column. */
  sourceValues: readonly ImportCell[]
  aiSettings: AiAccess
}

export interface AiMapping {
  valueMap: Record<string, unknown>
  /** What the user should know of a value, whether it is mapped or not. */
  comments: Record<string, string>
}

/**
 * Whether a text can mean only this one of the records that share a name, however sure the model is. "West, De Haven
 * Arnhem" isn't the one of "De Haven".
 */
function isMeant({ distinctions }: ImportColumnOption, text: string, options: readonly ImportColumnOption[]) {
  const isSaid = (fact: string) => simplifyText(text).includes(simplifyText(fact))
  const said = distinctions?.find(isSaid)
  if (!distinctions || !said) return !distinctions
  const others = options.flatMap((option) => option.distinctions ?? [])
  return !others.some((fact) => fact !== said && fact.includes(said) && isSaid(fact))
}

/**
 * Asks a language model which accepted values the values of a source stand for; only those of which it is sure
 * are mapped. Gives nothing when there is no answer, or none that can be read.
 */
export async function mapImportValuesWithAi(input: AiMappingInput): Promise<AiMapping | undefined> {
  const { column, aiSettings } = input
  const sourceValues = input.sourceValues.filter(
    (value) => value !== undefined && value !== null && value !== '' && value !== false,
  )
  const acceptedValues = column.options.map(({ distinctions: _, ...option }) => option)
  const question = JSON.stringify({ sourceValues, acceptedValues })
  const answer = await requestAiCompletion(aiSettings, `${instruction}\n\n${question}`)
  const result = answerSchema.safeParse(answer)
  if (!result.success) return undefined

  // a model may make up values, or write a number as text
  const asked = new Set(sourceValues.map(cellText))
  const accepted = new Map(column.options.map((option) => [String(option.value), option]))
  const known = result.data
    .map((entry) => ({ ...entry, source: cellText(entry.sourceValue), target: String(entry.targetValue) }))
    .filter(({ source }) => asked.has(source))
  const sure = known.flatMap(({ source, target, confidence }) => {
    const option = accepted.get(target)
    return option && confidence >= lowestConfidence && isMeant(option, source, column.options)
      ? [[source, option.value]]
      : []
  })
  return {
    valueMap: Object.fromEntries(sure),
    comments: Object.fromEntries(
      known.filter(({ comment }) => comment).map(({ source, comment }) => [source, comment]),
    ),
  }
}
