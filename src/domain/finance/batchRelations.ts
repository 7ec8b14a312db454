/** What the page of a batch of bank transactions shows of it. */
export const bankTransactionBatchRelations = [
  'file',
  'createdByUser',
  'invoices.file',
  'invoices.payableBy',
  'workerInvoices.file',
  'workerInvoices.client',
  'workerInvoices.location',
  'workerInvoices.worker.user',
]
