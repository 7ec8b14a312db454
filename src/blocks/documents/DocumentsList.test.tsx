// @vitest-environment jsdom
import { expect, test } from 'vitest'
import { renderForUser } from '@/domain/display/testSurroundings'
import type { Document } from '@/domain/records/documents'
import { DocumentsList } from './DocumentsList'

/**
 * Both fields are for clients with a relationship, so the status in each case decides whether they
 * can be read.
 */
const fields = ['custom_number', 'custom_level'].map((name) => ({
  ...{ type: 'text', name, label: { nl: name } },
  policyClient: 'ReadOnlyWithRelationship',
}))
/**
 * The worker id has to match `worker_id` of the relationship below, or the status would say
 * nothing about this document.
 */
const document: Document = {
  ...{ id: 1, model_type: 'App\\Models\\Worker', model_id: 5, document_type_id: 1, files: [] },
  ...{ custom_number: 'BIG 123', custom_level: 'Niveau 4' },
}

test.each([
  ['only responded', 'Introduced', false],
  ['works there', 'Active', true],
])('a client reads the fields for who knows the worker of one who %s', (_, status, isShown) => {
  const { container } = renderForUser(
    <DocumentsList detailed documents={[document]} />,
    {
      documentTypes: [
        { id: 1, title: {}, model_attributes: fields, settings: { titleAttribute: 'custom_number' } },
      ],
      relationships: [{ id: 1, worker_id: 5, status }],
    },
    { type: 'Client' },
  )
  // The number is the title attribute and the level is not, so together they cover the title and
  // the detailed fields.
  expect(container.textContent?.includes('BIG 123')).toBe(isShown)
  expect(container.textContent?.includes('Niveau 4')).toBe(isShown)
})
