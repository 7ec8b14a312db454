/*
 * Checks the background worker without starting a thread: requests go straight to the dispatcher,
 * with copies made on the way in and out as `postMessage` would. The search is called directly on
 * a small fixed list, where the order of the hits counts as much as the hits. A last test bundles
 * the worker's entry in a separate process and looks through the modules that end up in it.
 */
import { execFileSync } from 'node:child_process'
import { beforeEach, expect, test, vi } from 'vitest'
import { WorkerRateCalculationError } from '@/core/errors/coded'
import type { WebWorkerFunctionName, WebWorkerResponse } from '@/core/worker/protocol'
import { webWorkerDispatcher } from './dispatcher'
import { workerFunctions } from './functions'
import { type Searchable, searchAppData } from './searchAppData'

const logError = vi.spyOn(console, 'error')
// `void` matters: Vitest calls a function returned from `beforeEach` as its cleanup, and
// `mockReturnValue` returns the spy, which is a function.
beforeEach(() => void logError.mockReturnValue())

/** The answers to a request, copied as between threads. */
function ask(functionName: string, params: unknown): WebWorkerResponse[] {
  // The dispatcher answers before it returns, so the list is complete without waiting. A copy that
  // fails throws before `push`, so the failed answer isn't counted.
  const answers: WebWorkerResponse[] = []
  const request = { key: 'k1', functionName: functionName as WebWorkerFunctionName, params: params as never }
  webWorkerDispatcher({ data: structuredClone(request) }, (answer) => answers.push(structuredClone(answer)))
  return answers
}

test('every request gets one answer, under its own key', () => {
  expect(ask('calculateWorkerRates', { shifts: [] })).toEqual([
    { key: 'k1', type: 'Success', functionName: 'calculateWorkerRates', result: {} },
  ])
  // `constructor` is inherited by every plain object, so only a check for own properties refuses
  // it. The error arrives empty because the message of an `Error` isn't enumerable; it is only
  // logged.
  for (const name of ['fly', 'constructor']) {
    expect(ask(name, {})).toEqual([{ key: 'k1', type: 'Error', error: {} }])
    expect(logError).toHaveBeenLastCalledWith(
      `Error in WebWorker function ${name} (k1)`,
      new Error(`Unknown web worker function "${name}"`),
    )
  }
})

test('a failure keeps its code and what it is about', () => {
  const subject = { worker: { id: 5 }, shift: { id: 11 } }
  // The dispatcher looks the function up at each call, so a spy on the object is enough. The two
  // outcomes are used up in order, one for each `ask`.
  vi.spyOn(workerFunctions, 'getPlanningWorkers')
    .mockImplementationOnce(() => {
      throw new WorkerRateCalculationError('NoSalaryBaseComponent', subject)
    })
    // an answer that can't be copied is a failure too
    .mockReturnValueOnce([() => 1] as never)
  expect(ask('getPlanningWorkers', {})).toEqual([
    { key: 'k1', type: 'Error', error: { code: 'WorkerRate:NoSalaryBaseComponent', options: subject } },
  ])
  // Exactly one answer: the success that couldn't be copied must not arrive beside the error.
  expect(ask('getPlanningWorkers', {})).toMatchObject([{ type: 'Error' }])
})

/**
 * Phone numbers are stored both with 0 and with +32, one item has no id, and three share the label
 * "Zuid", so that only their other texts set them apart.
 */
const searchables: Searchable[] = [
  { id: 1, label: 'Zorgcentrum De Linde', meta: [{ label: 'Anna de Vries' }] },
  { id: 2, label: 'Zoë de Vries', meta: [{ label: 'zoe@vlot.example' }, { label: '0612345678' }] },
  { id: 3, label: 'Anna Vermeer' },
  { id: 4, label: 'Anna' },
  { label: 'Diensten > Open', meta: [{}] },
  { id: 1256, label: 'Zuid', meta: [{ label: '4 januari 2027' }, { label: '1256' }] },
  { id: 6, label: 'Zuid', meta: [{ label: '12 januari 2027' }, { label: '6' }] },
  { id: 12, label: 'Zuid', meta: [{ label: '4 januari 2027' }, { label: '12' }] },
  { id: 13, label: 'Łukasz Nowak' },
  { id: 14, label: 'Lukasz Wit' },
  { id: 15, label: 'Lotte Maes', meta: [{ label: '+32470123456' }] },
]

// "12 januari" shows why word order counts. Item 6 has the words side by side: they average 0.26,
// halved to 0.13. Item 12 has them in two texts: the average of 0.24 is lower, but the scatter of
// 1 brings it to 0.62.
test.each([
  ['anna', [4, 3, 1]],
  ['  ZOE vries', [2]],
  ['Z. de Vries', [2, 1]],
  ['vries anna', [1]],
  ['06123', [2]],
  ['+31612345678', [2]],
  ['+31 (0)6 1234 5678', [2]],
  ['06 - 123 456 78', [2]],
  ['\u202a+31 6 12345678\u202c', [2]],
  ['31612345678', [2]],
  ['+3161', [2]],
  ['+32 470 12 34 56', [15]],
  ['0032 470 12 34 56', [15]],
  ['@vlot', [2]],
  ['#3', [3, 2, 15]],
  ['vermer', [3]],
  ['verneer', [3]],
  ['anna vreis', [1]],
  ['lukasz', [13, 14]],
  ['open', [undefined]],
  ['12 januari', [6, 12, 1256]],
  ['zuid 12 jan', [6, 12, 1256]],
  ['xyz', []],
  [' ', []],
])('"%s" finds %j', (searchQuery, ids) => {
  // Equal scores keep the order of the list: "#3" gives item 3 a score of 0 by its id, then items
  // 2 and 15, which both have a 3 in their phone number.
  expect(searchAppData({ searchables, searchQuery }).map(({ item }) => item.id)).toEqual(ids)
})

/** Builds in a process of its own, as the builder takes nothing from the globals of a test. */
const listModules = `
  import { build } from 'vite'
  const { output } = await build({
    configFile: false,
    logLevel: 'error',
    resolve: { tsconfigPaths: true },
    build: { write: false, minify: false, rollupOptions: { input: 'src/domain/worker/worker.ts' } },
  })
  console.log(JSON.stringify(output.flatMap(({ moduleIds = [] }) => moduleIds)))
`

test('nothing of the screens gets into the worker', () => {
  // The path of the entry is relative, so the tests must run from the root of the project. A build
  // that fails ends the process with an error, which throws here.
  const answer = execFileSync(process.execPath, ['--input-type=module', '--eval', listModules], {
    encoding: 'utf8',
  })
  const modules: string[] = JSON.parse(answer)
  // Without this, an empty list of modules would pass the next check.
  expect(modules.length).toBeGreaterThan(20)
  expect(modules.filter((id) => /node_modules\/(react|jotai|@emotion)|\.tsx$/.test(id))).toEqual([])
}, 30_000)
