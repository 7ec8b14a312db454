import type { TransformValue } from '@/ui/forms/engine/useFormControl'

/** For a choice that counts for all when it is left open: an empty list would stand for none. */
export const emptyListAsNull: TransformValue<readonly unknown[] | null> = {
  cast: (chosen: readonly unknown[] | null) => chosen,
  uncast: (chosen) => (chosen?.length ? chosen : null),
}
