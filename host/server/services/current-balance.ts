/*
 * Answers one call with a fixed yield, the same for each user and moment; the figure is JSON text
 * inside the JSON answer.
 */
import type { Service } from '../service'

const SERVICE = '/fbp/fund/v1/rivo.com.kelmora.quarn.fuapl.item.ao.facade.FuaplItemAoService.'

export const currentBalance: Record<string, Service> = {
  /** The best seven-day yield, in percent. */
  [`${SERVICE}QueryHlkMaxProfitRate`]: () => ({
    retcode: '0',
    retmsg: 'ok',
    third_data_content: [
      {
        third_data_key: 'vrn_query_hlk_profit_rate',
        third_data_content: JSON.stringify({ i_7day_profit_rate: 2.35 }),
      },
    ],
  }),
}
