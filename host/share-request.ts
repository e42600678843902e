// What a page hands to the app's share panel.

interface ShareConfig {
  /** "picture" shares `imgUrl` itself; else that only adorns the link. */
  type?: string
  imgUrl?: string
  title?: string
  link?: string
  /** The event that tells the page of this choice. */
  callback?: string
}

export interface ShareRequest {
  info?: { scene: string; config?: ShareConfig }[]
  preview?: { maskColor?: string; imageUrl?: string }
}
