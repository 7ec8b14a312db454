/*
 * Checks the new user's fields and derives the form's data type from the same rules.
 */
import { z } from 'zod/v3'

const filledText = z.string().min(1)

export const setupCreateUserSchema = z.object({
  email: filledText,
  first_name: filledText,
  last_name: filledText,
  password: filledText.min(8),
})

export type SetupCreateUserData = z.infer<typeof setupCreateUserSchema>
