// All checks, then all tests. Arguments name single steps.
import { execFile, spawnSync } from 'node:child_process'
import { mkdirSync, readFileSync } from 'node:fs'
import { provideChromium } from './chromium.mjs'
import { prepare } from './prepare.mjs'

prepare()
mkdirSync('.cache', { recursive: true })

const bin = (name) => `node_modules/.bin/${name}`

function run(command, ...args) {
  return spawnSync(command, args, { stdio: 'inherit', env: process.env }).status === 0
}

/** Runs a command while others run, and shows in one piece what it says. */
function runBeside(command, ...args) {
  return new Promise((resolve) => {
    execFile(command, args, { maxBuffer: Number.POSITIVE_INFINITY }, (error, output, errors) => {
      process.stdout.write(output + errors)
      resolve(!error)
    })
  })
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
  // it says "development" now, and the tests would follow
  delete process.env.NODE_ENV
  const problems = module[name]()
  for (const problem of problems) console.error(problem)
  return problems.length === 0
}

/** Each keeps about one core busy, so they run side by side. */
const checks = {
  types: () => runBeside(bin('tsc')),
  // the app asks nothing of browsers that those of March 2023 don't have
  browsers: () => runBeside(bin('tsc'), '-p', 'tsconfig.browsers.json'),
  lint: () => runBeside(bin('biome'), 'check', '--error-on-warnings', '.'),
  exports: () => runBeside(bin('knip')),
  build: () => runBeside(bin('vite'), 'build', '--logLevel=warn'),
  imports: () => runCheck('checkImports'),
  texts: () => runCheck('checkTexts'),
}

const tests = {
  unit: () => runTests('unit'),
  browser: async () => {
    process.env.CHROMIUM_PATH = await provideChromium()
    return runTests('browser')
  },
}

const chosen = process.argv.slice(2)
const problems = []

async function runStep([name, step]) {
  const isFine = await step()
  console.log(`${isFine ? '✓' : '✗'} ${name}`)
  if (!isFine) problems.push(name)
}

const choose = (steps) => Object.entries(steps).filter(([name]) => !chosen.length || chosen.includes(name))
await Promise.all(choose(checks).map(runStep))
for (const step of choose(tests)) await runStep(step)

for (const failure of failures) console.error(`\n${failure}`)
if (problems.length) console.error(`\nNot in order: ${problems.join(', ')}`)
console.log(`\n${passed} passed, ${failed} failed`)
process.exit(problems.length ? 1 : 0)
