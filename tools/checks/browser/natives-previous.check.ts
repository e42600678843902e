import './previous-generation'
import './natives.check'
