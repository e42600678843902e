import type { Material, PlacementData } from '@/vrn-services/model/toufang/records'

type Figure = string | number

/** What operators fill in for the card. */
export interface Content extends Material {
  /** A `TopStyle`. */
  top_style?: Figure
  /** 4: the card shows what an activity gives. */
  theme_class?: Figure
  main_title?: string
  sub_title?: string
  /** The picture behind the titles. */
  ext3?: string
  /** The picture at the top of the whole card. */
  ext7?: string
  /** The greeting and its link. */
  ext8?: string
  ext4?: string
  /** What is said of the prize. */
  hb_btm_text?: string
  bnt_text?: string
  /** Whether people can follow the product here. */
  show_fav?: unknown
  fav_text?: string
  /** 1: no drawdown. */
  is_no_show_withdrawal?: Figure
  /** 2: the prize of `actId_token` is asked for. */
  act_type?: Figure
  actId_token?: string
  /** The card opens this mini program. */
  trans_miniapp_id?: string
  trans_miniapp_path?: string
  /** The page that it shows. */
  webview_url?: string
}

export const TopStyle = { Left: 0, Centred: 1, Picture: 2, Greeting: 3 }

export type CardData = Partial<PlacementData>
