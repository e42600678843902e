import { FRAME_STYLE, type Bundle } from '@/vrn-api/base/bundle'
import { describePlace } from './shell/component-place'
import { describeUser, reportFailure } from './shell/reports'

/** The home page of people without a login. */
export const bundle: Bundle = {
  appName: 'Demo',
  statusBar: { backgroundColor: 0xff2470eb },
  route: {
    id: 1,
    name: 'pages-new-user-index',
    pagePath: 'pages/index/newUserIndex',
    isQuit: true,
    isEntry: true,
  },
  pageConfig: {
    globalStyle: {
      ...FRAME_STYLE,
      backgroundColor: '#F8F8F8',
      linearGradient: 'linear-gradient(0deg, #fff 50%, #2470EB 50%)',
    },
    navBar: { useCustomComponent: 'header-app', isStickyInList: false },
  },
  hasFrame: true,
  // Nothing that wants a toast or a dialog here gets one.
  overlays: [],
  hasTheme: false,
  hasErrorCgi: true,
  traits: {
    namesDiagnostics: true,
    reportPath: '/h5/v6/',
    reportFields: describeUser,
    describePlace,
    takeFailure: reportFailure,
    domainConfigKey: 'vrn_domain_config',
  },
}
