// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { act, fireEvent, renderHook, screen, waitFor } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { type ReactNode, useLayoutEffect, useState } from 'react'
import { expect, test, vi } from 'vitest'
import { setTenantUrlPrefix } from '@/core/api/url'
import { useForm } from '@/ui/forms/engine/useForm'
import { Form } from '@/ui/forms/Form'
import { FormSection } from '@/ui/forms/FormSection'
import { SubmitButton } from '@/ui/forms/SubmitButton'
import type { SigningTemplateField } from '@/ui/pdf/signing/field'
import { renderInTheme } from '@/ui/primitives/renderInTheme'
import { ContractTemplateEditorProvider } from './editor/ContractTemplateEditorProvider'
import { TemplateEditorSidebar } from './editor/TemplateEditorSidebar'
import { TemplatePageLayer } from './editor/TemplatePageLayer'
import { useContractTemplatePdf } from './editor/useContractTemplatePdf'
import { ContractTypeSettingsFields } from './settings/ContractTypeSettingsFields'

const user = userEvent.setup()

const buildField = (key: string, page: number): SigningTemplateField => ({
  key,
  page,
  type: 'Signature',
  party: 'Worker',
  x: 10,
  y: 10,
})

/**
 * The latest value of the editor below, kept outside React so that a test can read it after each
 * event.
 */
let fields: SigningTemplateField[] = []

function Editor() {
  // The document has two pages, numbered 0 and 1, so page 7 lies past its end and -1 before its
  // start. Only 'a' may survive.
  const [value, setValue] = useState([buildField('a', 0), buildField('b', 7), buildField('c', -1)])
  // Without a dependency list this runs after each commit, and as a layout effect it does so
  // before the test goes on to its expectations.
  useLayoutEffect(() => {
    fields = value
  })
  const size = { width: 600, height: 800, scale: 2, numberOfPages: 2 }
  return (
    <ContractTemplateEditorProvider parties={['Tenant', 'Client']} value={value} onChange={setValue}>
      <TemplatePageLayer {...size} pageIndex={1} canvasLayer textLayer annotationLayer />
      <TemplateEditorSidebar />
    </ContractTemplateEditorProvider>
  )
}

test('a template keeps the fields of its own pages, and gets what is dropped on them', () => {
  const { container } = renderInTheme(<Editor />)
  expect(fields.map(({ key }) => key)).toEqual(['a'])
  // the agency answers no questions
  expect(screen.getAllByText('[TextInput]')).toHaveLength(1)

  // Sources follow the order of the parties, so index 1 is the signature of the Client. The layer
  // shown is page 1, where no field lies yet that could add a match.
  const source = screen.getAllByText('[Signature]')[1]!
  // The three events form one drag through their shared pointerId. The press is on the source, the
  // move on the window, and the release on the page's element, which decides the page that gets
  // the field.
  fireEvent.pointerDown(source, { button: 0, pointerId: 1, isPrimary: true, clientX: 20, clientY: 10 })
  fireEvent.pointerMove(window, { pointerId: 1, clientX: 10, clientY: 110 })
  fireEvent.pointerUp(container.querySelector('[data-page-index]')!, {
    pointerId: 1,
    clientX: 10,
    clientY: 110,
  })
  // jsdom does no layout, so each element's box starts at 0,0 and the press at 20,10 is also the
  // grip within the source. The corner lands at (10 - 20) / 2 = -5 across, which is held at 0, and
  // (110 - 10) / 2 = 50 down, where 2 is the scale.
  expect(fields[1]).toEqual({
    key: expect.any(String),
    page: 1,
    type: 'Signature',
    party: 'Client',
    // it was let go over the edge
    x: 0,
    y: 50,
  })
})

test('the PDF of a template is read again after a failure', async () => {
  setTenantUrlPrefix(1)
  // A fresh client has no cached answer, so the hook must begin in Loading and fetch.
  const client = new QueryClient()
  const wrapper = ({ children }: { children: ReactNode }) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  )
  // jsdom has no object URLs, so both functions are supplied here. The fixed address is what the
  // final status is compared with.
  URL.createObjectURL = () => 'blob:template'
  URL.revokeObjectURL = () => {}
  const record = { data: { type: 'files', id: '9', attributes: { name: 'a.pdf' } } }
  // The answers are used up in this order. The first attempt gets the 500, the second an empty
  // list and thus no file to download, and the third takes two: the record with id 9 and then the
  // PDF itself. An extra request anywhere would shift the rest.
  const fetching = vi
    .spyOn(globalThis, 'fetch')
    .mockResolvedValueOnce(new Response('{}', { status: 500 }))
    .mockResolvedValueOnce(Response.json({ data: [] }))
    .mockResolvedValueOnce(Response.json(record))
    .mockResolvedValueOnce(new Response('%PDF', { headers: { 'Content-Type': 'application/pdf' } }))
  const { result } = renderHook(() => useContractTemplatePdf(3), { wrapper })
  // Waits for a failure before trying again. The status is checked once more because the type has
  // a retry only in the Error state, and act lets React apply the resulting updates before the
  // test continues.
  const retry = async () => {
    await waitFor(() => expect(result.current.status).toBe('Error'))
    const failed = result.current
    if (failed.status === 'Error') act(failed.retry)
    return failed
  }
  expect(result.current.status).toBe('Loading')
  await retry()
  await waitFor(() => expect(result.current).toMatchObject({ error: { message: 'Download URL not found' } }))
  await retry()
  await waitFor(() => expect(result.current).toEqual({ status: 'Success', url: 'blob:template' }))
  // Everything up to "/files" is cut off, so the tenant prefix plays no part. Each attempt asks
  // for the template again, and only the third goes on to file 9.
  expect(fetching.mock.calls.map(([url]) => String(url).replace(/.*\/files/, ''))).toEqual([
    '/3/as-pdf',
    '/3/as-pdf',
    '/3/as-pdf',
    '/9',
  ])
})

const save = vi.fn()
/**
 * The worker is a signing party, which is why the worker-specific choice must be absent. The
 * duration type is set from the start, so the years and months can be typed in at once.
 */
const contractType = {
  parties: ['Worker'],
  settings: { default_valid_through_date_type: 'DefaultDuration' },
}

function Settings() {
  // The wrapper hands on the data alone, since toHaveBeenCalledWith would also compare any further
  // arguments.
  const form = useForm<object>({ initialData: contractType, onSubmit: (data) => save(data) })
  return (
    <Form form={form}>
      <FormSection name="settings">
        <ContractTypeSettingsFields />
      </FormSection>
      <SubmitButton />
    </Form>
  )
}

test('a contract type keeps its duration, and is tied to no worker who signs it anyway', async () => {
  renderInTheme(<Settings />)
  expect(screen.queryByText('[is-worker-specific]')).toBeNull()
  await user.type(screen.getByLabelText('[years]'), '1')
  await user.type(screen.getByLabelText('[months]'), '6')
  await user.click(screen.getByRole('button', { name: '[submit]' }))
  // Submitting is asynchronous, hence the wait. One year and 6 months are saved together as the
  // ISO 8601 duration P1Y6M, inside settings because of the form section's name.
  await waitFor(() =>
    expect(save).toHaveBeenCalledWith(
      expect.objectContaining({ settings: expect.objectContaining({ default_contract_duration: 'P1Y6M' }) }),
    ),
  )
})
