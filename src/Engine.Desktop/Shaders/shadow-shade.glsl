// Darkens where "shadow-volume" has counted more ways in than out.
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec4 _shadowVolumeColor;

float Shade(vec2 at) { return clamp(texture(_MainTex, at).a - 1.0, 0.0, 1.0); }

void main()
{
    vec4 seen = texture(_MainTex, uv);
    float shade = clamp(seen.a - 1.0, 0.0, 1.0);
#ifdef SOFT
    vec2 s = 1.5 / vec2(textureSize(_MainTex, 0));
    shade = shade * 0.28 + 0.11 * (Shade(uv + vec2(s.x, 0)) + Shade(uv - vec2(s.x, 0)) + Shade(uv + vec2(0, s.y)) + Shade(uv - vec2(0, s.y)))
        + 0.07 * (Shade(uv + s) + Shade(uv - s) + Shade(uv + vec2(s.x, -s.y)) + Shade(uv - vec2(s.x, -s.y)));
#endif
    Pixel = vec4(mix(seen.rgb, Light(_shadowVolumeColor.rgb), shade * _shadowVolumeColor.a), 1);
}
#endif
