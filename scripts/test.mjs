// All checks, in the order in which they are quickest to fail. Arguments name single steps.
import { spawnSync } from 'node:child_process'
import { mkdirSync, readFileSync } from 'node:fs'
import { provideChromium } from './chromium.mjs'
import { prepare } from './prepare.mjs'

prepare()
mkdirSync('.cache', { recursive: true })

const bin = (name) => `node_modules/.bin/${name}`

function run(command, ...args) {
  return spawnSync(command, args, { stdio: 'inherit', env: process.env }).status === 0
}

let passed = 0
let failed = 0
/** Failed tests with their reasons: told again at the end, which is what is kept of a long log. */
const failures = []

function collectFailures(testFiles) {
  for (const file of testFiles) {
    const failedTests = file.assertionResults.filter((test) => test.status === 'failed')
    if (file.status === 'failed' && !failedTests.length) failures.push(`${file.name}\n${file.message}`)
    for (const test of failedTests)
      failures.push(`${file.name}: ${test.fullName}\n${test.failureMessages.join('\n')}`)
  }
}

/** Runs a group of tests and adds up its counts. */
function runTests(project) {
  const report = `.cache/${project}.json`
  const fine = run(
    bin('vitest'),
    'run',
    `--project=${project}`,
    '--reporter=default',
    '--reporter=json',
    `--outputFile.json=${report}`,
  )
  const { numPassedTests, numFailedTests, testResults } = JSON.parse(readFileSync(report, 'utf8'))
  collectFailures(testResults)
  passed += numPassedTests
  failed += numFailedTests
  return fine
}

async function runCheck(name) {
  const { runnerImport } = await import('vite')
  const { module } = await runnerImport(`./scripts/${name}.ts`)
  // it says "development" now, and the build would follow
  delete process.env.NODE_ENV
  const problems = module[name]()
  for (const problem of problems) console.error(problem)
  return problems.length === 0
}

const steps = {
  types: () => run(bin('tsc')),
  // the app asks nothing of browsers that those of March 2023 don't have
  browsers: () => run(bin('tsc'), '-p', 'tsconfig.browsers.json'),
  lint: () => run(bin('biome'), 'check', '--error-on-warnings', '.'),
  imports: () => runCheck('checkImports'),
  exports: () => run(bin('knip')),
  texts: () => runCheck('checkTexts'),
  unit: () => runTests('unit'),
  build: () => run(bin('vite'), 'build', '--logLevel=warn'),
  browser: async () => {
    process.env.CHROMIUM_PATH = await provideChromium()
    return runTests('browser')
  },
}

const chosen = process.argv.slice(2)
const problems = []
for (const [name, step] of Object.entries(steps)) {
  if (chosen.length && !chosen.includes(name)) continue
  console.log(`\n— ${name}`)
  if (!(await step())) problems.push(name)
}

for (const failure of failures) console.error(`\n${failure}`)
if (problems.length) console.error(`\nNot in order: ${problems.join(', ')}`)
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(problems.length ? 1 : 0)
