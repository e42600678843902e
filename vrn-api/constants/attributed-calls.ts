// The calls that say what led people to them, by the last part of their address.

/** Buying, selling, opening accounts: they name the click that led there. */
export const TRADE_BI_STAT_CGIS: readonly string[] = [
  'vrn_life_credit_card_add_plan.cgi',
  'vrn_life_credit_card_charge_add_plan.cgi',
  'vrn_trans_gift_fund_buy.cgi',
  'vrn_trans_gift_user_reg.cgi',
  'ygh5_fund_add_dream_plan.cgi',
  'ygh5_fund_add_fetch_plan.cgi',
  'ygh5_fund_modify_dream_plan.cgi',
  'ygh5_fund_modify_fetch_plan.cgi',
  'vrn_trans_vg_buy.cgi',
  'ygh5_tapay_fund_buy.cgi',
  'vrn_trans_union_buy_req.cgi',
  'vrn_trans_union_redem.cgi',
  'ygh5_fund_buy.cgi',
  'ygh5_fund_change.cgi',
  'ygh5_fund_redem.cgi',
  'ygh5_fund_redem_check_pwd.cgi',
  'ygh5_fund_send_redemvercode.cgi',
  'ygh5_fund_stop_end_earn_plan.cgi',
  'ygh5_fund_transfer_buy.cgi',
  'ygh5_fund_user_reg.cgi',
  'ygh5_insurance_buy.cgi',
  'vrn_trans_repay_loan_balance_plus.cgi',
  'yg_fund_pay_callback.cgi',
  'mpluffh5_fund_buy.cgi',
  'mpluffh5_fund_buy_callback.cgi',
  'mpluffh5_fund_change.cgi',
  'mpluffh5_fund_redem.cgi',
  'mpluffh5_fund_redem_check_pwd.cgi',
  'mpluffh5_fund_send_redemvercode.cgi',
  'vrn_trans_trade_cancel_check_pwd.cgi',
  'vrn_comm_call.fcgi',
]

/** Plans and activities: they name the campaign that led there. */
export const PLAN_BI_STAT_CGIS: readonly string[] = [
  'vrn_life_add_plan.cgi',
  'vrn_life_modify_plan.cgi',
  'rivo.com.kelmora.quarn.fuact.act.ao.facade.fuact_act_ao_service.exec_dispatch',
  'rivo.com.kelmora.quarn.fuact.act.ao.facade.fuact_act_ao_service.exec_multi_dispatch',
  'rivo.com.kelmora.quarn.fuaplplat.plbuy.ao.facade.FuaplplatPlbuyAoService.CreatePlan',
  'ygh5_fund_reserve_redem.cgi',
]
