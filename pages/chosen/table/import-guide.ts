/** How somebody without funds finds the way to bring them from elsewhere. */
export const IMPORT_GUIDE = {
  text: '前往导入自选',
  stat: 'import_button',
  link: '/mb/v5/fund/my_chosen/insert_guide.shtml?from_index_miniprogram=1',
}
