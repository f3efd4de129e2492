/*
 * Connects the picture paths of the mall with the functions that draw them, taking the arguments
 * apart from the name in the path.
 */
import { drawnPictures } from '../../media/drawnPictures'
import type { Door } from '../../startServer'
import { categoryPicture, goodsPicture } from '../../world/mall/pictures/goods'
import { payLogo } from '../../world/mall/pictures/payLogos'
import { storyPicture } from '../../world/mall/pictures/story'
import { bannerPicture, venuePicture } from '../../world/mall/pictures/venues'

/** Pictures of the mall, drawn by their names. They never change, so browsers may keep them. */
export const mallPictures: Door = (app, local) => {
  drawnPictures(app, {
    goods(name) {
      // '5503-0-1' draws view 1 of option 0 of product 5503; with 'story' in the middle, the last
      // part counts the story pictures instead.
      const [id = '', option, view] = name.split('-')
      return option === 'story'
        ? storyPicture(id, Number(view))
        : goodsPicture(id, Number(option), Number(view))
    },
    category: (id) => categoryPicture(local.world.mall.catalogue.category(id)?.name ?? ''),
    // Only the first two parts count: '1017-logo' asks for the 'logo' picture of venue 1017.
    park: (name) => venuePicture(name.split('-')[0] ?? '', name.split('-')[1] ?? ''),
    banner: bannerPicture,
    pay: payLogo,
  })
}
