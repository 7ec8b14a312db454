import { defaultErrorMap, type ZodErrorMap, type ZodIssueOptionalMessage, type ZodTypeAny } from 'zod/v3'
import type { FieldErrors, ValidationResult } from '../engine/form'

/** "@" and a key of the bundle "validation". */
export type ValidationMessageKey = `@${string}`

/** Some text checks come as an object: `{ startsWith: 'NL' }`. */
const nameCheck = (check: string | object) => (typeof check === 'string' ? check : Object.keys(check)[0])

/** A missing choice comes with all its keys: `'New' | 'Existing'`. */
const nameKind = (expected: string) => (expected.includes("'") ? 'enum' : expected)

function findMessageKey(issue: ZodIssueOptionalMessage): string {
  switch (issue.code) {
    case 'invalid_type':
      return `${issue.code}.${nameKind(issue.expected)}.${issue.received}`
    case 'invalid_literal':
      return `${issue.code}.${issue.expected}.${issue.received}`
    case 'invalid_string':
      return `${issue.code}.${nameCheck(issue.validation)}`
    case 'too_small':
    case 'too_big':
      return `${issue.code}.${issue.type}`
    default:
      return issue.code
  }
}

/** Gives each problem that has no message of its own the key of its text. */
const validationErrorMap: ZodErrorMap = (issue, context) => {
  // a message given with the schema arrives here too, in place of the validator's own English one
  const { message } = defaultErrorMap(issue, { data: context.data, defaultError: '' })
  if (context.defaultError && context.defaultError !== message) return { message: context.defaultError }
  // how long it must be is of no help to who left it empty
  if (issue.code === 'too_small' && issue.minimum !== 1 && context.data === '') {
    return { message: '@invalid_type.string.undefined' satisfies ValidationMessageKey }
  }
  return { message: `@${findMessageKey(issue)}` satisfies ValidationMessageKey }
}

/** Checks data against a schema; the problems are reported under the base path. */
export function validateSchema(data: unknown, schema: ZodTypeAny, basePath?: string): ValidationResult {
  const result = schema.safeParse(data, { errorMap: validationErrorMap, path: basePath?.split('.') })
  if (result.success) return { success: true, data: result.data }
  const errors: FieldErrors = {}
  for (const issue of result.error.issues) {
    const path = issue.path.join('.')
    errors[path] = [...(errors[path] ?? []), { ...issue }]
  }
  return { success: false, errors }
}

type ValidateSchema = typeof validateSchema

/** @public */
export const useSchemaValidator = (): ValidateSchema => validateSchema
