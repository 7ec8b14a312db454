import type { Agency } from '../agency'
import { signingPathOf } from '../server/signing'

/** For the start-up print: where a worker can sign a contract; none when all have. */
export function findDemoSigningPath({ database }: Agency): string[] {
  const invitation = database
    .all('contractInvitations')
    .find(
      ({ contract_id, party, signed_at }) =>
        party === 'Worker' &&
        !signed_at &&
        ['Unsigned', 'PartiallySigned'].includes(
          database.find('contracts', contract_id)?.signing_status ?? '',
        ),
    )
  return invitation ? [signingPathOf(invitation)] : []
}
