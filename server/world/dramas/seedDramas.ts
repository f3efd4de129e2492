/*
 * Fills the three mark lists of one user from the first twelve dramas, adding straight to each
 * list.
 */
import type { World } from '../World'

/** What 小明 has watched, collected and liked. */
export function seedDramas({ dramas }: World) {
  const ming = '1001'
  for (const [at, { id, episodes }] of dramas.all.slice(0, 12).entries()) {
    // The episode stays between 1 and `episodes`: the drama at 6 has 3 episodes, and 30 % 3 is 0,
    // so episode 1 is marked.
    const mark = { dramaId: id, episode: 1 + ((at * 5) % episodes) }
    dramas.watched.add(ming, mark)
    if (at % 3 === 0) dramas.collected.add(ming, mark)
    if (at % 4 === 1) dramas.liked.add(ming, mark)
  }
}
