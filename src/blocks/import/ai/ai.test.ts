import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { appConfig } from '@/core/api/config'
import { mapImportValuesWithAi } from './mapImportValuesWithAi'

const key = 'sk-geheim'
const aiSettings = { open_ai_api_key: key, open_ai_organization: 'org-1' }
const column = {
  options: [
    { value: 7, label: 'Kok' },
    { value: 8, label: 'Gastheer', meta: { id: 8 } },
  ],
}
const sourceValues = ['chef', 3, 'Bar', false, '', null]
const nothing = { valueMap: {}, comments: {} }

let logged: ReturnType<typeof vi.spyOn>
beforeEach(() => {
  logged = vi.spyOn(console, 'error').mockImplementation(() => {})
})
afterEach(() => {
  expect(JSON.stringify(logged.mock.calls)).not.toContain(key)
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

const answerWith = (answer: () => Response | Promise<Response>) => {
  const request = vi.fn(async (_url: string, _options: RequestInit) => answer())
  vi.stubGlobal('fetch', request)
  return request
}
const say = (content: unknown) => () => Response.json({ choices: [{ message: { content } }] })
const ask = (settings = aiSettings) => mapImportValuesWithAi({ column, sourceValues, aiSettings: settings })

test('maps what the model is sure of to accepted values only, and passes on its remarks', async () => {
  const entries = [
    { sourceValue: 'chef', targetValue: '7', confidence: 95 },
    { sourceValue: 3, targetValue: 8, confidence: 94, comment: 'Misschien de gastheer' },
    { sourceValue: 'Bar', targetValue: 99, confidence: 100 },
    { sourceValue: 'verzonnen', targetValue: 7, confidence: 100, comment: 'Bestaat niet' },
    'onzin',
  ]
  const request = answerWith(say(`\`\`\`json\n${JSON.stringify(entries)}\n\`\`\``))
  expect(await ask()).toEqual({ valueMap: { chef: 7 }, comments: { 3: 'Misschien de gastheer' } })

  const [url, options] = request.mock.calls[0] ?? []
  expect(url).toBe(`${appConfig.assistantServiceUrl}/chat/completions`)
  expect(options).toMatchObject({
    credentials: 'omit',
    headers: { Authorization: `Bearer ${key}`, 'OpenAI-Organization': 'org-1' },
  })
  const { messages } = JSON.parse(String(options?.body))
  const [, question] = messages[0].content.split('\n\n')
  expect(JSON.parse(question)).toEqual({ sourceValues: ['chef', 3, 'Bar'], acceptedValues: column.options })
  expect(messages[0].content).not.toContain(key)
})

test.each([
  ['refuses', () => Response.json({ error: `Incorrect key ${key}` }, { status: 401 })],
  ['cannot be reached', () => Promise.reject(new TypeError(`"Bearer ${key}" is an invalid header value`))],
  ['says nothing', say('')],
  ['talks', say('Natuurlijk! Hier is je lijst.')],
  ['answers something else', () => Response.json({})],
])('a model that %s maps nothing', async (_, answer) => {
  answerWith(answer)
  expect(await ask()).toEqual(nothing)
})

test('a model that never answers is given up', async () => {
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => {
    const controller = new AbortController()
    setTimeout(() => controller.abort(new DOMException('Too late', 'TimeoutError')), 5)
    return controller.signal
  })
  vi.stubGlobal(
    'fetch',
    (_url: string, { signal }: RequestInit) =>
      new Promise((_, reject) => signal?.addEventListener('abort', () => reject(signal.reason))),
  )
  expect(await ask()).toEqual(nothing)
  expect(timeout).toHaveBeenCalledOnce()
})

test('JSON that is no list is an error', async () => {
  answerWith(say('{"chef": 7}'))
  await expect(ask()).rejects.toThrow('niet kunnen lezen')
})

test('nothing is asked without both settings', async () => {
  const request = answerWith(say('[]'))
  expect(await ask({ ...aiSettings, open_ai_organization: '' })).toEqual(nothing)
  expect(request).not.toHaveBeenCalled()
})
