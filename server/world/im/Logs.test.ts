import { expect, it } from 'vitest'
import { changeSchemas } from '@/platform/im_engine/changes'
import { World } from '../World'

it('phones are told nothing but what their records hold', () => {
  // An older phone may know a further field by another type, and would miss the whole change.
  const { im, accounts } = new World()
  const changes = accounts.all().flatMap(({ id }) => im.logs.of(id))
  for (const { kind, record } of changes) expect(record, kind).toEqual(changeSchemas[kind].parse(record))
})
