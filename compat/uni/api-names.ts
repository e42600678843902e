/** Every API name of the page model, whether this layer serves it or not. */
export const API_NAMES: ReadonlySet<string> = new Set(
  [
    // This layer's own
    'base64ToArrayBuffer arrayBufferToBase64 addInterceptor removeInterceptor interceptors',
    'browObserver nativeModal popupWindow rpx2px setSystemInfoSync hidePageHeader',

    // Network
    'request uploadFile downloadFile connectSocket onSocketOpen onSocketError sendSocketMessage',
    'onSocketMessage closeSocket onSocketClose getUpdateManager configMTLS',

    // Routes
    'navigateTo redirectTo reLaunch switchTab navigateBack',

    // Storage
    'setStorage setStorageSync getStorage getStorageSync getStorageInfo getStorageInfoSync',
    'removeStorage removeStorageSync clearStorage clearStorageSync',

    // Location
    'getLocation chooseLocation openLocation createMapContext',

    // Media
    'chooseImage chooseFile previewImage getImageInfo getVideoInfo saveImageToPhotosAlbum',
    'compressImage compressVideo getRecorderManager getBackgroundAudioManager createAudioContext',
    'createInnerAudioContext chooseVideo saveVideoToPhotosAlbum createVideoContext',
    'createCameraContext createLivePlayerContext createLivePusherContext',

    // Device
    'getSystemInfo getSystemInfoSync canIUse onMemoryWarning getNetworkType onNetworkStatusChange',
    'offNetworkStatusChange onAccelerometerChange offAccelerometerChange startAccelerometer',
    'stopAccelerometer onCompassChange offCompassChange startCompass stopCompass',
    'onGyroscopeChange startGyroscope stopGyroscope makePhoneCall scanCode setClipboardData',
    'getClipboardData setScreenBrightness getScreenBrightness setKeepScreenOn',
    'onUserCaptureScreen vibrateLong vibrateShort addPhoneContact openBluetoothAdapter',
    'startBluetoothDevicesDiscovery onBluetoothDeviceFound stopBluetoothDevicesDiscovery',
    'onBluetoothAdapterStateChange getConnectedBluetoothDevices getBluetoothDevices',
    'getBluetoothAdapterState closeBluetoothAdapter writeBLECharacteristicValue',
    'readBLECharacteristicValue onBLEConnectionStateChange onBLECharacteristicValueChange',
    'notifyBLECharacteristicValueChange getBLEDeviceServices getBLEDeviceCharacteristics',
    'createBLEConnection closeBLEConnection setBLEMTU getBLEDeviceRSSI onBeaconServiceChange',
    'onBeaconUpdate getBeacons startBeaconDiscovery stopBeaconDiscovery',
    'checkIsSupportOndrelAuthentication checkIsOndrelEnrolledInDevice startOndrelAuthentication',
    'onThemeChange onUIStyleChange',

    // Keyboard
    'hideKeyboard onKeyboardHeightChange offKeyboardHeightChange getSelectedTextRange',

    // Interface
    'showToast hideToast showLoading hideLoading showModal showActionSheet setNavigationBarTitle',
    'setNavigationBarColor showNavigationBarLoading hideNavigationBarLoading setTabBarItem',
    'setTabBarStyle hideTabBar showTabBar setTabBarBadge removeTabBarBadge showTabBarRedDot',
    'hideTabBarRedDot onTabBarMidButtonTap setBackgroundColor setBackgroundTextStyle',
    'createAnimation pageScrollTo onWindowResize offWindowResize loadFontFace',
    'startPullDownRefresh stopPullDownRefresh createSelectorQuery createIntersectionObserver',
    'createMediaQueryObserver getMenuButtonBoundingClientRect showTopWindow showLeftWindow',
    'showRightWindow hideTopWindow hideLeftWindow hideRightWindow getTopWindowStyle',
    'getLeftWindowStyle getRightWindowStyle setTopWindowStyle setLeftWindowStyle',
    'setRightWindowStyle getLocale setLocale onLocaleChange',

    // Event bus
    '$emit $on $once $off',

    // Files
    'saveFile getSavedFileList getSavedFileInfo removeSavedFile getFileInfo openDocument',
    'getFileSystemManager',

    // Canvas
    'createOffscreenCanvas createCanvasContext canvasToTempFilePath canvasPutImageData',
    'canvasGetImageData',

    // Platform and plug-ins
    'getProvider login checkSession getUserInfo getUserProfile preLogin closeAuthView',
    'getCheckBoxState share shareWithSystem showShareMenu hideShareMenu requestPayment',
    'subscribePush unsubscribePush onPush offPush requireNativePlugin upx2px restoreGlobal',
    'getSubNVueById getCurrentSubNVue setPageMeta onNativeEventReceive sendNativeEvent',
    'preloadPage unPreloadPage loadSubPackage',

    // Adverts
    'createRewardedVideoAd createFullScreenVideoAd createInterstitialAd createInteractiveAd',
  ].flatMap((line) => line.split(' ')),
)
