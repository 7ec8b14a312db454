import type { TransformValue } from '@/ui/forms/engine/useFormControl'

/** For a choice that counts for all, or for the usual, when it is left open: an empty list would stand for none. */
export const emptyListAsNull = {
  cast: (chosen: never) => chosen,
  uncast: (chosen: readonly unknown[] | null) => (chosen?.length ? chosen : null),
} satisfies TransformValue<readonly unknown[] | null>
