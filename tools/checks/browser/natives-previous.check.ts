import './open-twins'
import './natives.check'
