import './previous-generation'
import './page-model.check'
