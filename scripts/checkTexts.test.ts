/*
 * Runs findUsedTexts on a piece of source that holds the ways of asking for a text side by side,
 * and compares the whole list, order included.
 */
import { expect, test } from 'vitest'
import { findUsedTexts } from './checkTexts'

const code = `
const namespace = 'components.form'

function Form({ isNew, kind }: { isNew: boolean; kind: string }) {
  const { t, word } = useI18n(namespace)
  const translate = useBundleTranslator('auth.login')
  const i18n = useI18n()
  t(isNew ? 'new' : 'edit', { count: 2 })
  t(\`kinds.\${kind}.title\`)
  t('unsure', { defaultValue: '' })
  translate('title')
  i18n.t('welcome')
  return <FormField name="address.street" label={word('close')}><FormField name="address.city" /></FormField>
}

const Other = () => {
  const { t: text } = useI18n('staff')
  return useColumns(() => [{ accessor: 'client.name' }, { accessor: 'id', header: text('number') }], [])
}
`

test('finds every text that code asks for by name', () => {
  // "unsure" is missing because it brings a default, and "street" because that field has a label.
  // The outer field's label does give "words.close".
  expect(findUsedTexts(code)).toEqual([
    ...['components.form.new', 'components.form.new_plural'],
    ...['components.form.edit', 'components.form.edit_plural'],
    ...['components.form.kinds.*.title', 'auth.login.title', 'main.welcome'],
    ...['words.close', 'attributes.city', 'attributes.name', 'staff.number'],
  ])
})
