import './message'
