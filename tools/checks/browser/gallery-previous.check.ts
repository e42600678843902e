import './open-twins'
import './gallery.check'
