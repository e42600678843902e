// Where operators place what the home page shows. Each user type has pages of its own.

const indexDpIdsOldUser = {
  dpPageNew: '100000000102',
  /** The full feed, and the short one that may stand before it. */
  tjPositionId: '1000000001020233',
  simpleTjPos: '1000000001020235',
  /** Leads the banners beside a short feed. */
  experiencePos: '1000000001020208',
  discussionPosition: '1000000001020152',
  bannerPos: '1000000001020213',
  guidePos: '1000000001020211',
  /** The market board. */
  hangqingNewPos: '1000000001020003',
  nuvikTipsPos: '1000000001020210',
  /** The offer of trial gold. */
  virtualActPos: '1000000001020243',
  windowPage: '100000000189',
  windowPosition: '1000000001890001',
}

export type DpIds = typeof indexDpIdsOldUser

const indexDpIdsNewUser: DpIds = {
  dpPageNew: '100000000122',
  tjPositionId: '1000000001220120',
  simpleTjPos: '1000000001220142',
  experiencePos: '1000000001220098',
  discussionPosition: '1000000001220041',
  bannerPos: '1000000001220104',
  guidePos: '1000000001220100',
  hangqingNewPos: '1000000001220073',
  nuvikTipsPos: '1000000001220099',
  virtualActPos: '1000000001220123',
  windowPage: '100000000190',
  windowPosition: '1000000001900001',
}

export const getDpIds = (isNewUser: boolean) => (isNewUser ? indexDpIdsNewUser : indexDpIdsOldUser)
