import styled from '@emotion/styled'
import { useLayoutEffect, useRef, useState } from 'react'
import { useBundleTranslator } from '@/core/i18n/useI18n'
import { mark } from '@/core/text/labelled'
import { LinkButton } from '../../buttons/LinkButton'
import { space } from '../../theme/styles'
import type { FieldError, FieldErrors } from '../engine/form'
import { findInvalidField, showField } from '../showFirstProblem'
import { nameAttributeOfPath } from './nameAttributeOfPath'
import { ValidationMessage } from './ValidationMessage'

/** All problems of a form, each with the words for its field, which lead there. */
export function ValidationErrorList({ errors }: { errors: FieldErrors }) {
  const entries = Object.entries(errors).flatMap(([path, list]) => list.map((error) => ({ path, error })))
  return (
    <List>
      {entries.map(({ path, error }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same problem may come twice
        <li key={index}>
          {path && <FieldReference path={path} error={error} />}
          <ValidationMessage error={error} />
        </li>
      ))}
    </List>
  )
}

function FieldReference({ path, error: { label, rows = [] } }: { path: string; error: FieldError }) {
  const attribute = useBundleTranslator('attributes')
  const word = useBundleTranslator('words')
  const t = useBundleTranslator('components.form.feedback')
  const name = label || nameAttributeOfPath(path, attribute) || t('unnamed-field')
  // a number says something only where no row has a name
  const named = rows.filter((row) => typeof row === 'string')
  const numbered = rows.slice(-1).map((row) => word('row-x', { row }))
  const places = named.length ? named : numbered
  const text = [...places, name.endsWith('?') ? name : `${name}${mark(':')}`].join(', ')

  const element = useRef<HTMLElement>(null)
  const [isOnPage, setIsOnPage] = useState(false)
  const findField = () => findInvalidField(element.current?.closest('form'), path)
  // the fields are marked by now; one may also have no input at all
  useLayoutEffect(() => setIsOnPage(Boolean(findField())))

  function handleClick() {
    const field = findField()
    if (field) showField(field)
  }

  return (
    <strong ref={element}>
      {isOnPage ? <LinkButton inline label={text} onClick={handleClick} /> : text}{' '}
    </strong>
  )
}

const List = styled.ul`
  margin: 0;
  padding: ${space(0, 0, 0, 4)};
  list-style: square;
`
