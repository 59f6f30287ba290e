// A planet in the light of its star, under air that glows at the edge.
#pragma value _SunDirection 0.6 0.5 -0.6
#pragma value _SunColor 1 1 1
#pragma value _AtmosphereOuterColor 0.4 0.6 1
#pragma value _AtmosphereInnerColor 0.4 0.6 1
#pragma value _AtmosphereMultiplier 2
#pragma value _AtmosphereInnerPower 0.4
#pragma value _AtmosphereOuterPower 1
#pragma value _AtmosphereSize 0.2
#pragma value _AtmosphereScatter 0.3

#ifdef FRAGMENT
uniform vec4 _SunDirection;
uniform vec4 _LightVectorModifier;    // lifts the light of a map, which is seen from above
uniform vec3 _SunColor;
uniform vec3 _AtmosphereOuterColor;
uniform vec3 _AtmosphereInnerColor;
uniform float _AtmosphereMultiplier;
uniform float _AtmosphereInnerPower;
uniform float _AtmosphereOuterPower;  // how late the outer colour comes
uniform float _AtmosphereSize;        // how far the haze reaches in from the edge
uniform float _AtmosphereScatter;     // how far the air is lit beyond the day

vec3 WayToSun()
{
    return normalize(_SunDirection.xyz + _LightVectorModifier.xyz);
}

// Low light has a long way through the air, and loses its blue there.
vec3 Daylight(float height)
{
    float lit = max(height, 0.0) * smoothstep(-0.02, 0.14, height);
    return _SunColor * lit * mix(vec3(1.0, 0.50, 0.26), vec3(1.0), smoothstep(0.0, 0.30, height)) * 1.5 * Adapted();
}

vec3 UnderAir(vec3 ground, float height, float facing)
{
    float edge = 1.0 - facing;
    float day = smoothstep(-0.05 - _AtmosphereScatter, 0.40, height);
    vec3 air = mix(Light(_AtmosphereInnerColor), Light(_AtmosphereOuterColor), pow(edge, _AtmosphereOuterPower));
    float haze = (0.05 + 0.95 * pow(edge, (1.5 + 4.0 * _AtmosphereInnerPower) * 0.2 / max(_AtmosphereSize, 0.02))) * _AtmosphereMultiplier * 0.42;
    return mix(ground, air * _SunColor * 1.1, clamp(haze * day, 0.0, 1.0));
}
#endif
