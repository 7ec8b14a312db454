export type IconSet = 'solid' | 'regular' | 'brand'

const brandName = /^google|google-play|app-store|facebook|microsoft|linkedin-in|windows|whatsapp|\baws$/
const outlineSuffix = '-outline'

/** The set that an icon's name is drawn from, and its name there. */
export function chooseIcon(icon: string, regular = false): { set: IconSet; name: string } {
  if (icon.endsWith(outlineSuffix)) return { set: 'regular', name: icon.slice(0, -outlineSuffix.length) }
  if (brandName.test(icon)) return { set: 'brand', name: icon }
  return { set: regular ? 'regular' : 'solid', name: icon }
}
