import { capitalize, deburr } from 'es-toolkit'

const cyrillic =
  'а a б b в v г g ґ g д d ђ dj е e є ie ж zh з z и i і i ј j к k л l љ lj м m н n њ nj о o п p р r с s т t ћ c ' +
  'у u ф f х kh ц ts ч ch џ dz ш sh щ shch ы y э e ю yu я ya'
const greek =
  'α a β v γ g δ d ε e ζ z η i θ th ι i κ k λ l μ m ν n ξ x ο o π p ρ r σ s ς s τ t υ y φ f χ ch ψ ps ω o'

const spellings = new Map(
  [...`${cyrillic} ${greek}`.matchAll(/(\S+) (\S+)/g)].map(([, letter = '', spelling = '']) => [
    letter,
    spelling,
  ]),
)
// signs that say how another letter sounds
for (const sign of 'ъь') spellings.set(sign, '')

/** Names as someone without the letters writes them: "Łukasz" as "Lukasz", "Weiß" as "Weiss", "Іван" as "Ivan". */
export const toLatinLetters = (text: string): string =>
  deburr(text.normalize('NFD').replace(/\p{M}/gu, ''))
    .replace(/[‘’]/g, "'")
    .replace(/[–—]/g, '-')
    .replace(/\p{L}/gu, (letter) => {
      const small = letter.toLowerCase()
      const spelling = spellings.get(small)
      if (spelling === undefined) return letter
      return letter === small ? spelling : capitalize(spelling)
    })
