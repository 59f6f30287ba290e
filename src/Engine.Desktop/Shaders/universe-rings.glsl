// Rings of dust and ice around a planet, whose shadow falls across them.
#pragma name Hidden/Universe/GasGiantRings
#pragma queue 2900
#pragma blend Alpha
#pragma depth test
#pragma cull None
#pragma value _InnerRadius 1.35
#pragma value _OuterRadius 1.85
#pragma value _TintColor 1 1 1 1
#pragma value _SunDirection 0.6 0.5 -0.6

varying float across;
varying vec3 off;

#ifdef VERTEX
uniform float _InnerRadius;
uniform float _OuterRadius;

void main()
{
    across = Uv.x;
    vec3 own = Position * mix(_InnerRadius, _OuterRadius, Uv.x);
    off = Turned(own) / length(PlaceX.xyz);
    gl_Position = ViewProjection * vec4(ToWorld(own), 1);
}
#else
uniform sampler2D _MainTex;
uniform vec4 _TintColor;
uniform vec4 _SunDirection;
uniform vec4 _LightVectorModifier;
uniform float _Tiling;

void main()
{
    float band = texture(_MainTex, vec2(fract(across * _Tiling * 0.25), 0.5)).g;
    vec3 color = Light(texture(_MainTex, vec2(across, 0.5)).rgb) * _TintColor.rgb;
    float thick = smoothstep(0.0, 0.06, across) * smoothstep(1.0, 0.9, across) * (0.35 + 0.6 * band);
    // A gap as wide as that which a moon sweeps.
    thick *= 1.0 - 0.85 * smoothstep(0.03, 0.0, abs(across - 0.62));

    vec3 sun = normalize(_SunDirection.xyz + _LightVectorModifier.xyz);
    float along = dot(off, sun);
    float shadow = along < 0.0 ? smoothstep(0.92, 1.04, length(off - sun * along)) : 1.0;
    Pixel = vec4(color * (0.06 + 1.25 * shadow), thick * _TintColor.a * 0.85);
}
#endif
