import { z } from 'zod/v3'

/** The rule for a field that may be left out, or else must be filled in. One that was emptied again has no value. */
export function optionalIf<Schema extends z.ZodTypeAny>(
  schema: Schema,
  optional: boolean,
  refine?: (schema: Schema) => z.ZodTypeAny,
): z.ZodTypeAny {
  if (optional) return z.preprocess((value) => (value === '' ? undefined : value), schema.nullish())
  return refine ? refine(schema) : schema
}
