/*
 * Reshapes action log records for display, flattening each change's pairs of before and after into
 * rows that keep the fields of the change.
 */
import type { ActionLog, ModelChange } from '@/domain/records/messages'

interface ChangedAttribute extends ModelChange {
  attribute: string
  before: unknown
  after: unknown
}

/** A row for each attribute that a run has changed. */
export const listChangedAttributes = (changes: readonly ModelChange[]): ChangedAttribute[] =>
  changes.flatMap((change) =>
    Object.entries(change.changes ?? {}).map(([attribute, [before, after]]) => ({
      ...change,
      attribute,
      before,
      after,
    })),
  )

const namespace = 'App\\Actions\\'

/**
 * App\Actions\Mail\Send becomes Mail\Send; a class outside the namespace stays whole.
 */
export const shortenActionClass = ({ action_class }: ActionLog): string =>
  action_class.startsWith(namespace) ? action_class.slice(namespace.length) : action_class
