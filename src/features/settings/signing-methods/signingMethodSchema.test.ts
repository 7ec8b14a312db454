/*
 * Runs signing methods through the schema and compares the paths of the fields with problems. An
 * adapter is required, and with Dovrania a signer too.
 */
import { expect, test } from 'vitest'
import { validateSchema } from '@/ui/forms/validation/schemaValidator'
import { signingMethodSchema } from './signingMethodSchema'

const signer = 'private_adapter_settings.tenant_user_id'

// Without an adapter only that is reported, not the signer, whose field isn't on screen yet. Once
// the adapter is chosen, a signer that is absent or null is a problem and 3 is accepted.
test.each([
  // its field comes with the adapter
  [{ title: 'Digitaal', private_adapter_settings: {} }, ['adapter']],
  [{ title: 'Digitaal', adapter: 'Dovrania', private_adapter_settings: {} }, [signer]],
  [{ title: 'Digitaal', adapter: 'Dovrania', private_adapter_settings: { tenant_user_id: null } }, [signer]],
  [{ title: 'Digitaal', adapter: 'Dovrania', private_adapter_settings: { tenant_user_id: 3 } }, []],
])('a signing method of %j has problems at %j', (method, problems) => {
  const result = validateSchema(method, signingMethodSchema)
  expect(result.success ? [] : Object.keys(result.errors)).toEqual(problems)
})
