/*
 * A fixed list of streets with their city, province, region and coordinates, for use wherever a
 * believable place is needed. Small makers fill in what the streets of one city share, so that a
 * row in the list only gives what differs. Nothing here is computed or changed afterwards.
 */
import type { Province } from '@/domain/records/enumKeys'

/** Where an agency sends its workers: they work in the region that they live in. */
export type Region = 'Midden' | 'West' | 'Oost' | 'Zuid' | 'Noord'

/**
 * A street name alone doesn't identify a row, since the same name occurs in more than one city;
 * take the city with it.
 */
export interface Street {
  /**
   * Wider than a province: West covers NH and ZH, and Noord covers GR, DR and FR.
   */
  region: Region
  province: Province
  city: string
  street: string
  /** The digits of the postal code. */
  postalArea: number
  /**
   * In decimal degrees, as is the longitude.
   */
  latitude: number
  longitude: number
}

/**
 * Takes the shared part first and the street later. The last three values are all plain numbers,
 * so the compiler won't notice when they are swapped: in this list latitudes lie between 51 and 54
 * and longitudes between 4 and 7.
 */
const streetsOf =
  (region: Region, province: Province, city: string) =>
  (...[street, postalArea, latitude, longitude]: [string, number, number, number]): Street => ({
    region,
    province,
    city,
    street,
    postalArea,
    latitude,
    longitude,
  })

const utrecht = streetsOf('Midden', 'UT', 'Utrecht')
const amersfoort = streetsOf('Midden', 'UT', 'Amersfoort')
const zeist = streetsOf('Midden', 'UT', 'Zeist')
const amsterdam = streetsOf('West', 'NH', 'Amsterdam')
const haarlem = streetsOf('West', 'NH', 'Haarlem')
const leiden = streetsOf('West', 'ZH', 'Leiden')
const denHaag = streetsOf('West', 'ZH', 'Den Haag')
const rotterdam = streetsOf('West', 'ZH', 'Rotterdam')
const arnhem = streetsOf('Oost', 'GD', 'Arnhem')
const nijmegen = streetsOf('Oost', 'GD', 'Nijmegen')
const apeldoorn = streetsOf('Oost', 'GD', 'Apeldoorn')
const eindhoven = streetsOf('Zuid', 'NB', 'Eindhoven')
const tilburg = streetsOf('Zuid', 'NB', 'Tilburg')
const breda = streetsOf('Zuid', 'NB', 'Breda')
const groningen = streetsOf('Noord', 'GR', 'Groningen')

/**
 * Ordered by region, and each region has at least one street. They aren't equally many: Midden and
 * West have ten each and Noord has four, so an even pick from the whole list favours the first
 * two.
 */
export const streets: readonly Street[] = [
  utrecht('Kanaalstraat', 3531, 52.0918, 5.0975),
  utrecht('Biltstraat', 3572, 52.0946, 5.1335),
  utrecht('Nachtegaalstraat', 3581, 52.0891, 5.1316),
  utrecht('Rijnlaan', 3522, 52.0745, 5.1165),
  amersfoort('Leusderweg', 3817, 52.1467, 5.3815),
  amersfoort('Langestraat', 3811, 52.1556, 5.3889),
  amersfoort('Soesterweg', 3812, 52.1561, 5.3701),
  zeist('Slotlaan', 3701, 52.0893, 5.2387),
  streetsOf('Midden', 'UT', 'Nieuwegein')('Herenstraat', 3431, 52.0419, 5.0867),
  streetsOf('Midden', 'UT', 'Woerden')('Rijnstraat', 3441, 52.0868, 4.8837),
  amsterdam('Javastraat', 1094, 52.3637, 4.9392),
  amsterdam('Ceintuurbaan', 1072, 52.3535, 4.8905),
  amsterdam('Kinkerstraat', 1053, 52.3683, 4.8696),
  haarlem('Generaal Cronjéstraat', 2021, 52.3918, 4.6407),
  leiden('Herenstraat', 2313, 52.1494, 4.4937),
  leiden('Haarlemmerstraat', 2312, 52.1613, 4.4911),
  denHaag('Weimarstraat', 2562, 52.0762, 4.2843),
  denHaag('Theresiastraat', 2593, 52.0829, 4.3353),
  rotterdam('Zwart Janstraat', 3035, 51.9345, 4.4786),
  rotterdam('Nieuwe Binnenweg', 3014, 51.9146, 4.4667),
  arnhem('Steenstraat', 6828, 51.9834, 5.9201),
  arnhem('Rijnstraat', 6811, 51.9818, 5.9033),
  nijmegen('Willemsweg', 6531, 51.8346, 5.8462),
  nijmegen('Hertogstraat', 6511, 51.8437, 5.8679),
  apeldoorn('Asselsestraat', 7311, 52.2149, 5.9562),
  streetsOf('Oost', 'GD', 'Ede')('Stationsweg', 6711, 52.0337, 5.6717),
  eindhoven('Kruisstraat', 5612, 51.4476, 5.4801),
  eindhoven('Hoogstraat', 5615, 51.4299, 5.4665),
  tilburg('Korvelseweg', 5025, 51.5493, 5.0763),
  tilburg('Besterdring', 5014, 51.5653, 5.0752),
  breda('Haagdijk', 4811, 51.5883, 4.7688),
  breda('Ginnekenweg', 4818, 51.5782, 4.7817),
  streetsOf('Zuid', 'NB', "'s-Hertogenbosch")('Vughterstraat', 5211, 51.6851, 5.3021),
  groningen('Korreweg', 9714, 53.2287, 6.5741),
  groningen('Oosterstraat', 9711, 53.2162, 6.5705),
  streetsOf('Noord', 'DR', 'Assen')('Groningerstraat', 9401, 52.9988, 6.5627),
  streetsOf('Noord', 'FR', 'Leeuwarden')('Nieuwestad', 8911, 53.2008, 5.7926),
]
