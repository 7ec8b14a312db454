import { type ComponentProps, createContext, type ReactNode, useContext } from 'react'

/** How deep the headings of a place stand; 1 is the title of the whole screen. */
export const HeadingLevelContext = createContext(1)

export const useHeadingLevel = (): number => useContext(HeadingLevelContext)

const elements = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const

interface LevelledHeadingProps extends ComponentProps<'h2'> {
  /** By default that of its place. */
  level?: number
}

/** The element of a heading, whatever its looks. */
export function LevelledHeading({ level, ...props }: LevelledHeadingProps) {
  const levelOfPlace = useHeadingLevel()
  const Element = elements[(level ?? levelOfPlace) - 1] ?? 'h6'
  return <Element {...props} />
}

/** The level of a heading in a written text, by its own number: the text is only a part of its place. */
export const levelInText = (levelOfPlace: number, heading: number): number =>
  Math.min(levelOfPlace + heading - 1, elements.length)

interface BelowHeadingProps {
  /** False where the place has none this time. */
  hasHeading?: boolean
  children?: ReactNode
}

/** Holds what a heading is about: the headings in it are a level deeper. */
export const BelowHeading = ({ hasHeading = true, children }: BelowHeadingProps) => (
  <HeadingLevelContext value={useHeadingLevel() + Number(hasHeading)}>{children}</HeadingLevelContext>
)
