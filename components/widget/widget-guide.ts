import { getDomain } from '@/vrn-api/app/domains'

/** All in which the pages' invitations to put a widget on the desktop differ. */
export interface WidgetGuide {
  /** As the host names the widget. */
  type: string
  title: string
  subtitle: string
  buttonText: string
  /** Names of pictures. With several, the sheet has dots and moves on to the second by itself. */
  slides: string[]
  statPrefix: string
}

/** Of the page's window store: `autoWidget` is on when nobody has asked for the sheet. */
export interface WidgetWindows {
  widget: boolean
  autoWidget: boolean
  setWindow(name: 'widget', isOn: boolean): void
}

export const guidePicture = (name: string) =>
  `${getDomain('img_cdn', true)}/widget/widget-${name}.png`
