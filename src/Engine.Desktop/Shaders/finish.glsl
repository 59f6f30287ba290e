// From light to what the screen shows: highlights rolled off and a grain too fine to see against bands. The window also gets glow
// and darker corners.
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform sampler2D _Bloom;
uniform float _BloomStrength;
uniform float _Vignette;

vec3 Show(vec3 light, vec3 glow, float shade)
{
    vec3 c = (light + glow) * shade;
    // Below a half nothing changes; above, the highlights bend towards white.
    vec3 high = max(c - 0.5, 0.0);
    return Seen(min(c, 0.5) + high / (1.0 + high * 1.6));
}

void main()
{
    vec4 light = texelFetch(_MainTex, ivec2(gl_FragCoord.xy), 0);
    vec2 off = uv - 0.5;
    float shade = 1.0 - _Vignette * smoothstep(0.12, 0.62, dot(off, off) * 1.35);
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5;
#ifdef WINDOW
    vec3 c = Show(light.rgb, texture(_Bloom, uv).rgb * _BloomStrength, shade);
    Pixel = vec4(c + grain / 255.0, 1);
#else
    Pixel = vec4(Show(light.rgb, vec3(0), shade) + grain / 255.0, light.a);
#endif
}
#endif
