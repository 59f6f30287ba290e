// Whatever isn't the ship that somebody works at gives way to it.
#ifdef ENABLE_SHIP_ALPHA
uniform float _IsWorkedAt;              // 1 for the ship
uniform float _ShipAlphaMultiplier;     // how much of the rest has given way

float GivenWay() { return _ShipAlphaMultiplier * (1.0 - _IsWorkedAt); }
#endif
