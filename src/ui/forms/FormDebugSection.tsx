/*
 * Lets developers look at a form's data inside the page. Two stored flags gate the work: one
 * mounts the section, the other mounts the blocks within it, so the data's atom is read only while
 * both allow it. The keys are fixed, so every form shares the same two choices. Data goes through
 * `toMaskedJson` before it is shown, while children are rendered as given.
 */
import styled from '@emotion/styled'
import { isBoolean } from 'es-toolkit'
import { type Atom, atom, useAtomValue } from 'jotai'
import type { ReactNode } from 'react'
import { useLocalStorageValue } from '@/core/device/useLocalStorageValue'
import { Code } from '@/ui/primitives/text/Code'
import { Heading } from '@/ui/primitives/text/Heading'
import { useKeyboardShortcut } from '../keyboard/useKeyboardShortcut'
import { ownProps } from '../theme/styles'
import { useFormContext } from './engine/context'
import { FormSection } from './FormSection'
import { toMaskedJson } from './maskSecrets'

interface FormDebugSectionProps {
  /** By default the data of the form around it. */
  data?: unknown
  /** As `data`, for what is only worth working out while someone looks at it. */
  dataAtom?: Atom<unknown>
  /** Of each block, in pixels or as a CSS length. */
  maxHeight?: number | string
  children?: ReactNode
}

/** Shows developers what a form holds, once they ask for it with a key. */
export function FormDebugSection(props: FormDebugSectionProps) {
  const [isHidden, setIsHidden] = useLocalStorageValue('DebugFormSectionHidden', isBoolean)
  // With nothing stored the section is hidden, so the first key press stores false and shows it.
  const hides = isHidden ?? true
  useKeyboardShortcut('ctrl.meta.`', () => setIsHidden(!hides), { allowInInputs: true })
  return hides ? null : <DebugSection {...props} />
}

/**
 * Hooks can't be skipped, so `useAtomValue` needs an atom even outside a form. It is made once
 * here, as one made while rendering would be new each time.
 */
const noDataAtom: Atom<unknown> = atom(undefined)

function DebugSection({ data, dataAtom, maxHeight, children }: FormDebugSectionProps) {
  const [isOpen, setIsOpen] = useLocalStorageValue('DebugFormSectionOpen', isBoolean)
  return (
    <FormSection className="debug">
      <Heading
        element="h3"
        color="tertiary"
        icon="robot"
        rightIcon={isOpen ? 'chevron-square-down' : 'chevron-square-right'}
        onClick={() => setIsOpen(!isOpen)}
        aria-expanded={Boolean(isOpen)}
      >
        Debug
      </Heading>
      {isOpen && <DebugData data={data} dataAtom={dataAtom} maxHeight={maxHeight} />}
      {isOpen && children && (
        <Block block maintainSpaces maxHeight={maxHeight}>
          {children}
        </Block>
      )}
    </FormSection>
  )
}

function DebugData({ data, dataAtom, maxHeight }: FormDebugSectionProps) {
  const form = useFormContext()
  // `dataAtom` goes before the form's own data. `data` beats both below, unless it is null or
  // undefined.
  const formData = useAtomValue(dataAtom ?? form?.atoms.formDataSelector ?? noDataAtom)
  return (
    <Block block maintainSpaces maxHeight={maxHeight}>
      {toMaskedJson(data ?? formData)}
    </Block>
  )
}

/**
 * A number gets its unit here: 300 becomes "300px", while "50vh" stays as it is.
 */
const Block = styled(Code, ownProps())<Pick<FormDebugSectionProps, 'maxHeight'>>`
  max-height: ${({ maxHeight }) => (typeof maxHeight === 'number' ? `${maxHeight}px` : maxHeight)};
  overflow: auto;
`
