// What the shaders of near and far hulls have in common.
#pragma rigid
uniform float _ShipLightMode;      // 2 on the map of a system, whose star shines from where it stands
uniform vec4 _SunPosition;
uniform vec4 _LightVectorModifier;
uniform vec4 _StarColor;

vec3 SunWay(vec3 place)
{
    return _ShipLightMode > 1.5 ? normalize(normalize(_SunPosition.xyz - place) + 2.0 * _LightVectorModifier.xyz) : Sun.xyz;
}

vec3 SunShine() { return _ShipLightMode > 1.5 ? SunLight.rgb * _StarColor.rgb : SunLight.rgb * Adapted(); }

// A ship behind its cloak: most of it is gone, and a light runs along its edges.
#ifdef SHIP_CLOAKING
#ifdef FRAGMENT
uniform float _Fade;               // what remains of the hull
uniform float _FadeTransition;     // how bright its edges are
uniform float _F0;                 // how much of its own light it keeps
uniform float _OneMinusEmissive;   // 0 in full sight, 1 when hidden
uniform float _NoiseVelocity;      // how fast the light runs
uniform vec4 _Gleam;               // its colour

vec3 Cloaked(vec3 seen, vec3 place, float edge)
{
    float wave = 0.5 + 0.5 * sin(place.z * 1.7 + place.x * 0.9 + place.y * 2.3 - Time.x * (1.5 + 2.0 * _NoiseVelocity));
    float remains = mix(1.0, _Fade * (0.25 + 0.55 * edge + 0.35 * wave * wave), _OneMinusEmissive);
    // Leaving out pixels needs no order among the parts of a ship.
    if (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) >= remains)
        discard;

    vec3 gleam = _Gleam.rgb * (0.25 + 2.2 * edge * edge + 0.7 * wave * wave) * 2.0 * _FadeTransition;
    return seen * mix(0.35, 1.0, _F0) + gleam;
}
#endif
#endif
