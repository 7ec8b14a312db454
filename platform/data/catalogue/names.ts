/*
 * Supplies first and last names from which people can be put together. Compact lists of plain
 * names are expanded into objects when the module loads, so that a name is added by typing one
 * word in the right group. The two lists are independent: any first name can go with any last
 * name.
 */
import type { Gender } from '@/domain/records/enumKeys'

/**
 * Thirty names each for women and men, and one each for the two other values. The literal types
 * keep the gender from widening to a string.
 */
export const firstNames: readonly { name: string; gender: Gender }[] = [
  ...[
    ...['Anouk', 'Bente', 'Charlotte', 'Demi', 'Elif', 'Esther', 'Fatima', 'Femke', 'Hanneke', 'Ilse'],
    ...['Inge', 'Jolanda', 'Karin', 'Lieke', 'Lotte', 'Manon', 'Marieke', 'Nadia', 'Naomi', 'Nienke'],
    ...['Petra', 'Rianne', 'Roos', 'Samira', 'Sanne', 'Saskia', 'Suzanne', 'Tessa', 'Wendy', 'Yara'],
  ].map((name) => ({ name, gender: 'Female' as const })),
  ...[
    ...['Ahmed', 'Bas', 'Bilal', 'Bram', 'Daan', 'Dennis', 'Erik', 'Frank', 'Gijs', 'Hamza', 'Hugo'],
    ...['Jasper', 'Jeroen', 'Joris', 'Kevin', 'Lars', 'Luuk', 'Marco', 'Mehmet', 'Niels', 'Pieter'],
    ...['Ravi', 'Ruben', 'Sander', 'Stefan', 'Sven', 'Thijs', 'Tim', 'Wesley', 'Youssef'],
  ].map((name) => ({ name, gender: 'Male' as const })),
  { name: 'Robin', gender: 'Other' },
  { name: 'Sam', gender: 'Unknown' },
]

/**
 * The prefix stands apart from the name, so "van der Meer" can be sorted under the M. Without one
 * it is null, not an empty text.
 */
export const lastNames: readonly { prefix: string | null; name: string }[] = [
  ...[
    ...['Aydin', 'Bakker', 'Blom', 'Bos', 'Bosman', 'Brouwer', 'Dekker', 'Dijkstra', 'El Idrissi'],
    ...['Evers', 'Gerritsen', 'Hendriks', 'Hoekstra', 'Hofman', 'Jacobs', 'Jansen', 'Kaya', 'Kok'],
    ...['Koster', 'Kuipers', 'Maas', 'Meijer', 'Mulder', 'Peeters', 'Pinas', 'Postma', 'Prins'],
    ...['Ramdin', 'Sanders', 'Schouten', 'Smit', 'Timmermans', 'Veenstra', 'Verhoeven', 'Vermeulen'],
    ...['Visser', 'Vos', 'Wiersma', 'Willems', 'Yilmaz', 'Zijlstra'],
  ].map((name) => ({ prefix: null, name })),
  ...['Berg', 'Dijk', 'Leeuwen', 'Loon', 'Vliet'].map((name) => ({ prefix: 'van', name })),
  ...['Boer', 'Graaf', 'Haan', 'Jong', 'Wit'].map((name) => ({ prefix: 'de', name })),
  ...['Heuvel', 'Meer', 'Velde'].map((name) => ({ prefix: 'van der', name })),
  { prefix: 'van den', name: 'Brink' },
]
