/*
 * Works out the dates of a fixed table of Dutch holidays for any one year. Each entry holds a
 * function from year to date: a set day, a number of days from Easter Sunday, or the rule for
 * Koningsdag. The list keeps the order of the table, which isn't always that of the dates: in 2008
 * Hemelvaartsdag fell on 1 May but still comes after Bevrijdingsdag.
 */
import { useMemo } from 'react'
import { isMonday } from '@/core/dates/calendar'
import { daysFrom } from '@/core/dates/days'
import type { ApiDate } from '@/domain/records/values'

/** Easter Sunday in the Gregorian calendar. */
function getEasterSunday(year: number): ApiDate {
  const century = Math.floor(year / 100)
  const goldenNumber = year % 19
  const epact =
    (century - Math.floor(century / 4) - Math.floor((8 * century + 13) / 25) + 19 * goldenNumber + 15) % 30
  // An epact of 29 becomes 28, and 28 becomes 27 when `goldenNumber` is above 10. In 1981 the
  // epact is 29; left so, Easter would come out a week late, on 26 April instead of the 19th.
  const fullMoon =
    epact - Math.floor(epact / 28) * (1 - Math.floor(29 / (epact + 1)) * Math.floor((21 - goldenNumber) / 11))
  const weekDay = (year + Math.floor(year / 4) + fullMoon + 2 - century + Math.floor(century / 4)) % 7
  // The difference runs from -6 to 28, so from 22 March to 25 April. For 2024 `fullMoon` is 4 and
  // `weekDay` 1: three days after 28 March is the 31st.
  return daysFrom(`${year}-03-28`, fullMoon - weekDay)
}

/** The 27th of April, or the day before when that is a Sunday. */
function getKingsDay(year: number): ApiDate {
  // The 28th being a Monday means that the 27th is a Sunday, as in 2025.
  return isMonday(`${year}-04-28`) ? `${year}-04-26` : `${year}-04-27`
}

/**
 * Negative counts go back: -2 from Easter Sunday is the Friday before it.
 */
const fromEaster = (days: number) => (year: number) => daysFrom(getEasterSunday(year), days)
const onDay = (day: string) => (year: number) => `${year}-${day}`

/** By the keys under which they are stored. */
const dutchPublicHolidays = {
  nieuwjaar: { name: 'Nieuwjaarsdag', getDate: onDay('01-01') },
  'goede-vrijdag': { name: 'Goede Vrijdag', getDate: fromEaster(-2) },
  'eerste-paasdag': { name: 'Eerste Paasdag', getDate: fromEaster(0) },
  'tweede-paasdag': { name: 'Tweede Paasdag', getDate: fromEaster(1) },
  koningsdag: { name: 'Koningsdag', getDate: getKingsDay },
  bevrijdingsdag: { name: 'Bevrijdingsdag', getDate: onDay('05-05') },
  hemelvaartdag: { name: 'Hemelvaartsdag', getDate: fromEaster(39) },
  'eerste-pinksterdag': { name: 'Eerste Pinksterdag', getDate: fromEaster(49) },
  'tweede-pinksterdag': { name: 'Tweede Pinksterdag', getDate: fromEaster(50) },
  kerstavond: { name: 'Kerstavond', getDate: onDay('12-24') },
  'eerste-kerstdag': { name: 'Eerste Kerstdag', getDate: onDay('12-25') },
  'tweede-kerstdag': { name: 'Tweede Kerstdag', getDate: onDay('12-26') },
  oudjaarsdag: { name: 'Oudjaarsdag', getDate: onDay('12-31') },
}

export interface PublicHoliday {
  key: string
  name: string
  date: ApiDate
}

/** The Dutch public holidays of a year. */
export const listPublicHolidays = (year: number): PublicHoliday[] =>
  Object.entries(dutchPublicHolidays).map(([key, { name, getDate }]) => ({
    key,
    name,
    date: getDate(year),
  }))

/**
 * The array stays the same between renders while `year` does, so it can serve as a dependency. A
 * year given as text is converted first.
 */
export const usePublicHolidays = (year: number | string): PublicHoliday[] =>
  useMemo(() => listPublicHolidays(Number(year)), [year])
