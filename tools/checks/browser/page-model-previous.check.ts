import './open-twins'
import './page-model.check'
