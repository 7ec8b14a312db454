// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Gender } from '@/domain/enums/people'
import { useGenderNoun } from './useGenderNoun'

const Pronoun = ({ gender }: { gender: Gender | null }) => useGenderNoun()(gender)

// the last one as a newer platform would send it
test.each([
  ['Female', 'zij'],
  [null, 'hij/zij'],
  ['NonBinary' as Gender, 'hij/zij'],
] as const)('someone of the gender %s is called %s', (gender, noun) => {
  expect(renderForUser(<Pronoun gender={gender} />).container.textContent).toBe(noun)
})
