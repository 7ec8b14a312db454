/*
 * Checks an address part by part and asks for a province only when the country code is nl.
 */
import { z } from 'zod/v3'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

/**
 * In Zod 3 a part of the wrong type stops parsing before refine, so a missing province then goes
 * unreported.
 */
export const addressSchema = z
  .object({
    street: z.string().min(2),
    house_number: z.number().min(1),
    house_number_suffix: z.string().nullish(),
    postal_code: z.string().min(4),
    city: z.string().min(2),
    neighborhood: z.string().nullish(),
    province: z.string().nullish(),
    country_code: z.string().min(2),
    geo_location: z.any(),
  })
  .refine(({ country_code, province }) => country_code !== 'nl' || province, {
    path: ['province'],
    message: '@missing_province' satisfies ValidationMessageKey,
  })

/** The rules for an address. */
export const useAddressSchema = () => addressSchema
