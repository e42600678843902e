// The invented people of the community, and where their pictures lie.

export const PICTURE_STORE = 'https://pictures.community.example.com/pf/0'
/**
 * Ends without a slash; the paths appended to it start with one.
 */
export const BUCKET = 'https://community-files.file.storage.example.com'

export interface Person {
  /**
   * The subject list keys its flags by this, so it has to be unique.
   */
  id: string
  name: string
  image: string
}

/**
 * `satisfies` checks the entries yet keeps their keys, so a misspelt name fails to compile.
 */
export const PEOPLE = {
  analyst: { id: 'u2001', name: '老周说基', image: `${BUCKET}/avatars/avatar-glasses` },
  saver: { id: 'u2002', name: '定投的小禾', image: `${BUCKET}/avatars/avatar-bob` },
  walker: { id: 'u2003', name: '走得慢的人', image: `${BUCKET}/avatars/avatar-hills` },
  orange: { id: 'u2004', name: '橙子汽水', image: `${BUCKET}/avatars/avatar-orange` },
  cat: { id: 'u2005', name: '攒钱的猫', image: `${BUCKET}/avatars/avatar-cat` },
} satisfies Record<string, Person>
