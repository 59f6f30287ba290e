// What stands between the eye and a ship that somebody works at is seen through.
#ifdef ENABLE_SHIP_ALPHA
uniform vec4 _ShipPlace;                // the ship's middle, and how far it reaches
uniform float _ShipAlphaMultiplier;     // how much of the rest gives way

float GivenWay(vec3 place)
{
    vec3 way = _ShipPlace.xyz - Eye.xyz;
    float far = length(way);
    vec3 off = place - Eye.xyz;
    float along = dot(off, way / far);
    float aside = length(off - way / far * along) * far / max(along, 0.001);
    return _ShipAlphaMultiplier * (1.0 - smoothstep(0.96, 1.0, along / max(far - _ShipPlace.w, 0.001))) * (1.0 - smoothstep(1.05, 1.25, aside / _ShipPlace.w));
}
#endif
