/*
 * Tests the mapping of import values by a language model from the call down to the request, with
 * only `fetch`, the console and in one case the timeout replaced. Each test stubs an answer, asks
 * with the same column and source values, and looks at the mapping or at its absence. After each
 * test the logged errors are searched for the key.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { appConfig } from '@/core/api/config'
import { mapImportValuesWithAi } from './mapImportValuesWithAi'

const key = 'sk-geheim'
const aiSettings = { open_ai_api_key: key, open_ai_organization: 'org-1' }
/**
 * The last two share the name "West", and the distinction "De Linde" is also a part of "De Linde
 * Ede", so a text with the longer one must not count for 9.
 */
const column = {
  options: [
    { value: 7, label: 'Kok' },
    { value: 8, label: 'Gastheer', meta: { id: 8 } },
    { value: 9, label: 'West (De Linde)', distinctions: ['De Linde', '#9'] },
    { value: 10, label: 'West (De Linde Ede)', distinctions: ['De Linde Ede', '#10'] },
  ],
}
/**
 * The first six are sent. The last three are filtered out before the request, which is why the
 * question is compared with a slice of six.
 */
const sourceValues = ['chef', 3, 'Bar', 'West', 'west, de linde', 'West (De Linde Ede)', false, '', null]

let logged: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  logged = vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => {
  // Reads the spy's calls, so it has to come before the mocks are restored.
  expect(JSON.stringify(logged.mock.calls)).not.toContain(key)
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

const answerWith = (answer: () => Response | Promise<Response>) => {
  // Calls `answer` per request, as the body of a Response can be read only once.
  const request = vi.fn(async (_url: string, _options: RequestInit) => answer())
  vi.stubGlobal('fetch', request)
  return request
}
const say = (content: unknown) => () => Response.json({ choices: [{ message: { content } }] })
const ask = (settings = aiSettings) => mapImportValuesWithAi({ column, sourceValues, aiSettings: settings })

test('maps what is sure to accepted values only, and passes on the remarks of the model', async () => {
  const entries = [
    { sourceValue: 'chef', targetValue: '7', confidence: 95 },
    { sourceValue: 3, targetValue: 8, confidence: 94, comment: 'Misschien de gastheer' },
    { sourceValue: 'Bar', targetValue: 99, confidence: 100 },
    { sourceValue: 'West', targetValue: 9, confidence: 100 },
    { sourceValue: 'west, de linde', targetValue: 9, confidence: 100 },
    { sourceValue: 'West (De Linde Ede)', targetValue: 9, confidence: 100 },
    { sourceValue: 'verzonnen', targetValue: 7, confidence: 100, comment: 'Bestaat niet' },
    'onzin',
  ]
  const request = answerWith(say(`\`\`\`json\n${JSON.stringify(entries)}\n\`\`\``))
  // "chef" passes with the lowest confidence that counts, 95, and its target "7" becomes the
  // option's own 7. The 3 misses with 94 but keeps its comment. 99 is no option, "West" alone
  // names neither record, and "West (De Linde Ede)" isn't the one of "De Linde". "verzonnen" was
  // never asked, so its comment goes too, and "onzin" doesn't spoil the rest of the list.
  expect(await ask()).toEqual({
    valueMap: { chef: 7, 'west, de linde': 9 },
    comments: { 3: 'Misschien de gastheer' },
  })

  const [url, options] = request.mock.calls[0] ?? []
  expect(url).toBe(`${appConfig.assistantServiceUrl}/chat/completions`)
  expect(options).toMatchObject({
    credentials: 'omit',
    headers: { Authorization: `Bearer ${key}`, 'OpenAI-Organization': 'org-1' },
  })
  const { messages } = JSON.parse(String(options?.body))
  // The instruction has no blank line and the JSON is written without line breaks, so the second
  // part is the whole question.
  const [, question] = messages[0].content.split('\n\n')
  expect(JSON.parse(question)).toMatchObject({
    sourceValues: sourceValues.slice(0, 6),
    acceptedValues: column.options.map(({ value, label }) => ({ value, label })),
  })
  expect(messages[0].content).not.toContain(key)
})

// These fail at different steps: the status, the request, the parsing of the text, the shape of
// the service's answer, and at last the list that the mapping expects. The first two carry the key
// in what comes back, for the check after each test.
test.each([
  ['refuses', () => Response.json({ error: `Incorrect key ${key}` }, { status: 401 })],
  ['cannot be reached', () => Promise.reject(new TypeError(`"Bearer ${key}" is an invalid header value`))],
  ['says nothing', say('')],
  ['talks', say('Natuurlijk! Hier is je lijst.')],
  ['answers something else', () => Response.json({})],
  ['gives no list', say('{"chef": 7}')],
])('a model that %s gives no answer', async (_, answer) => {
  answerWith(answer)
  expect(await ask()).toBeUndefined()
})

test('a model that never answers is given up', async () => {
  // Stands in for the wait of two minutes with one of 5 ms that aborts with the same kind of
  // error.
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => {
    const controller = new AbortController()
    setTimeout(() => controller.abort(new DOMException('Too late', 'TimeoutError')), 5)
    return controller.signal
  })
  // Settles only when the signal aborts, so a request without its signal would hang here.
  vi.stubGlobal(
    'fetch',
    (_url: string, { signal }: RequestInit) =>
      new Promise((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason))),
  )
  expect(await ask()).toBeUndefined()
  expect(timeout).toHaveBeenCalledOnce()
})

// The stubbed "[]" would give an empty mapping, not undefined, so the result also tells that no
// answer was used.
test('nothing is asked without both settings', async () => {
  const request = answerWith(say('[]'))
  expect(await ask({ ...aiSettings, open_ai_organization: '' })).toBeUndefined()
  expect(request).not.toHaveBeenCalled()
})
