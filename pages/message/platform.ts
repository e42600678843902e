import type { ExperimentGroup } from '@/vrn-api/app/request'
import { IS_APP_IOS } from '@/vrn-api/common/flags'
import { describeCategory, MessageCategory } from './categories'
import type { CategoryBriefItem } from './requests'

const { Assistant, DeepSeek } = MessageCategory

type FindGroup = (experiment: string) => ExperimentGroup | undefined

/** What differs between the two systems. */
interface Platform {
  /** Has the server tell the user's groups in the experiments. */
  query: Record<string, string[]>
  /** What the first group of an experiment sees even if the server doesn't send it. */
  additions: { experiment: string; record: CategoryBriefItem }[]
  hidesAssistant(findGroup: FindGroup): boolean
  /** Stand in for messages by category. */
  previews: Record<number, string | undefined>
  /** Categories that don't show the title of their last message. */
  untitled: readonly number[]
  /** Categories that count as read once they are opened. */
  readWhenOpened: readonly number[]
}

const GREETING = '您好，我是您专属的理财助理，有问题随时找我'

const android: Platform = {
  query: { abt_expid_list: ['14829', '13518', '13910'] },
  additions: [
    { experiment: '14829', record: describeCategory(Assistant) },
    { experiment: '13518', record: describeCategory(DeepSeek) },
  ],
  hidesAssistant: (findGroup) => Boolean(findGroup('14829')?.isExp1Group),
  previews: { [Assistant]: GREETING, [DeepSeek]: '你的金融 AI 投研团队，7*24h为你服务' },
  untitled: [Assistant, DeepSeek],
  readWhenOpened: [Assistant, DeepSeek],
}

const ios: Platform = {
  query: {
    abt_module_code_list: ['message_myservice'],
    abt_expid_list: ['13505', '13518', '13910'],
  },
  additions: [
    {
      experiment: '13505',
      record: {
        ...describeCategory(Assistant),
        content: '您好，我是您的理财助理，有任何理财问题都可以问我',
      },
    },
  ],
  hidesAssistant: (findGroup) => !findGroup('13505')?.isExpGroup,
  previews: { [Assistant]: GREETING },
  untitled: [Assistant],
  readWhenOpened: [],
}

export const platform = IS_APP_IOS ? ios : android
