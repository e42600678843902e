// Short posts about the cash product, which its cards quote.
import { PEOPLE } from './people'

export const COMMENTS = [
  { id: 's7101', by: PEOPLE.orange, text: '工资到账就转进来，每天早上看一眼收益[la/微笑]' },
  { id: 's7102', by: PEOPLE.walker, text: '放了大半年，要用的时候随时能取，省心[la/鼓掌]' },
  { id: 's7103', by: PEOPLE.cat, text: '零钱攒着攒着，这个月的猫粮就有了[la/大笑]' },
  { id: 's7104', by: PEOPLE.saver, text: '定投的钱先放在这里，扣款前也不闲着。' },
  { id: 's7105', by: PEOPLE.analyst, text: '备用金讲究的是稳和快，收益是顺带的[la/心]' },
]
