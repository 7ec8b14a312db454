import { useCallback } from 'react'
import { useLocale } from '@/core/i18n/locale'
import { Gender } from '@/domain/enums/people'

/** Gives the pronoun for a person in the user's language. */
export function useGenderNoun(): (gender: Gender | null | undefined) => string {
  const { locale } = useLocale()
  return useCallback(
    (gender) => (Gender.enum[gender ?? 'Unknown'].nouns ?? Gender.enum.Unknown.nouns)[locale],
    [locale],
  )
}
