import { z } from 'zod/v3'
import type { ValidationMessageKey } from '@/ui/forms/validation/schemaValidator'

const time = z.string().nullish()

/** The usual times of a week: a day without any isn't worked, but one of the two says nothing. */
export const weekScheduleSchema = z.object({
  days: z
    .array(z.object({ start_time: time, end_time: time }))
    .refine((days) => days.every(({ start_time, end_time }) => !start_time === !end_time), {
      message: '@half_day_times' satisfies ValidationMessageKey,
    }),
})
