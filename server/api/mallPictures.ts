import type { Door } from '../startServer'
import { categoryPicture, goodsPicture } from '../world/mall/pictures/goods'
import { bannerPicture, parkPicture } from '../world/mall/pictures/parks'
import { payLogo } from '../world/mall/pictures/payLogos'
import { storyPicture } from '../world/mall/pictures/story'

/** Pictures of the mall, drawn by their names. They never change, so browsers may keep them. */
export const mallPictures: Door = (app, local) => {
  const pictures: Record<string, (name: string) => string | undefined> = {
    goods(name) {
      const [id = '', option, view] = name.split('-')
      return option === 'story'
        ? storyPicture(id, Number(view))
        : goodsPicture(id, Number(option), Number(view))
    },
    category: (id) => categoryPicture(local.world.mall.catalogue.category(id)?.name ?? ''),
    park: (name) => parkPicture(name.split('-')[0] ?? '', name.split('-')[1] ?? ''),
    banner: bannerPicture,
    pay: payLogo,
  }
  for (const [kind, draw] of Object.entries(pictures)) {
    app.get<{ Params: { name: string } }>(`/media/${kind}/:name.svg`, ({ params }, reply) => {
      const picture = draw(params.name)
      if (!picture) return reply.code(404).send()
      return reply.type('image/svg+xml').header('cache-control', 'max-age=86400').send(picture)
    })
  }
}
