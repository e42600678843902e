import './previous-generation'
import './gallery.check'
