import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, it } from 'vitest'

it('the world uses nothing of the server around it', () => {
  const files = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' })
  const wrong = files.filter((path) => {
    if (!/(?<!\.test)\.ts$/.test(path)) return false
    const text = readFileSync(join(import.meta.dirname, path), 'utf8')
    const depth = path.split('/').length
    return text.includes(`'${'../'.repeat(depth)}`)
  })
  expect(wrong).toEqual([])
})
