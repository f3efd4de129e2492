const TABLET_SIDE_PX = 600

/** What the messaging server calls this device: 8 a tablet, 2 a phone. */
export const getPlatform = () => (Math.min(screen.width, screen.height) < TABLET_SIDE_PX ? 2 : 8)
