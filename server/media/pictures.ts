import type { Door } from '../startServer'
import { drawnPictures } from './drawnPictures'
import { appletPicture, bankPicture, groupPicture, iconPicture } from './pictures/emblems'
import { photo } from './pictures/photos'
import { avatarPicture } from './pictures/portrait'
import { stickerPicture } from './pictures/stickers'

/**
 * What this world's people look like and photograph, their stickers, and the marks of groups, rights, banks and
 * mini-programs.
 */
export const pictures: Door = (app) =>
  drawnPictures(app, {
    avatar: avatarPicture,
    group: groupPicture,
    photo,
    icon: iconPicture,
    bank: bankPicture,
    sticker: stickerPicture,
    applet: appletPicture,
  })
