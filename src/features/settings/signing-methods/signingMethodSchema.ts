/*
 * Checks a signing method's title and adapter, then refuses one that has no user to sign for the
 * agency. The adapter settings are accepted in any shape, so only the later step looks inside
 * them.
 */
import { z } from 'zod/v3'
import { SigningAdapter } from '@/domain/enums/adapters'
import type { SigningMethod } from '@/domain/records/contracts'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

const missingSigner: ValidationMessageKey = '@too_small.string'

export const signingMethodSchema = z
  .object({
    title: z.string().min(5),
    adapter: SigningAdapter.schema,
    private_adapter_settings: z.custom<SigningMethod['private_adapter_settings']>(),
  })
  .superRefine(({ private_adapter_settings }, context) => {
    // contracts with the agency would wait for a signature that nobody was asked for
    if (private_adapter_settings?.tenant_user_id) return
    // The full path puts the issue at the nested field instead of at the form as a whole.
    const path = ['private_adapter_settings', 'tenant_user_id']
    // The key is the one for a text that is too short, so a user not chosen reads like a required
    // text left empty.
    context.addIssue({ code: 'custom', message: missingSigner, path })
  })
