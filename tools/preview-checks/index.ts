import './message'
import './panel'
