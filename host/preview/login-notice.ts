/** Stands for the app's login screen, which nobody has to fill in here. It goes by itself. */
export function showLoginNotice(screen: HTMLElement, isVisitor: boolean) {
  screen.querySelector('.login-notice')?.remove()
  const notice = document.createElement('p')
  notice.className = 'login-notice'
  notice.role = 'status'
  notice.textContent = `The app asks for the login. ${isVisitor ? 'The visitor declines.' : 'The user is logged in again.'}`
  notice.onanimationend = () => notice.remove()
  screen.append(notice)
}
