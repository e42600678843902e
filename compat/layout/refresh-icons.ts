/** Animated pictures on the product's image host, by their colour. */
export const REFRESH_ICONS = {
  blue: 'https://img.cdn.example.com/mb/v4/img/global/refresh-blue.gif',
  white: 'https://img.cdn.example.com/mb/v4/img/global/refresh-white.gif',
}
