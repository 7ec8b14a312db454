/*
 * Gives `formatDate` the date-fns locale for each app language; English dates follow the American
 * one.
 */
import type { Locale as DateLocale } from 'date-fns'
import { de } from 'date-fns/locale/de'
import { enUS } from 'date-fns/locale/en-US'
import { fr } from 'date-fns/locale/fr'
import { nl } from 'date-fns/locale/nl'
import type { Locale } from '../i18n/translationValue'

export const dateLocales: Record<Locale, DateLocale> = { nl, en: enUS, de, fr }
