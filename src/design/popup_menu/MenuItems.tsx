import { Icon } from '@/design/icon/Icon'

export interface MenuItem {
  icon: Parameters<typeof Icon>[0]['of']
  text: string
  onTap: () => void
}

interface Props {
  items: MenuItem[]
  iconSize: number
  hide: () => void
}

/** What can be chosen in an open menu. The menu closes before anything else happens. */
export const MenuItems = ({ items, iconSize, hide }: Props) =>
  items.map(({ icon, text, onTap }) => (
    <button
      key={text}
      type="button"
      role="menuitem"
      onClick={() => {
        hide()
        onTap()
      }}
    >
      <Icon of={icon} size={iconSize} />
      <span>{text}</span>
    </button>
  ))
