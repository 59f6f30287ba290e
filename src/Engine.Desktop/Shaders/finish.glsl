// From light to what the screen shows: glow, highlights rolled off, darker corners, and a grain too fine to see against bands.
#pragma depth none
#pragma cull None

varying vec2 uv;

#ifdef VERTEX
void main()
{
    uv = Corner() * 0.5 + 0.5;
    gl_Position = vec4(Corner(), 0, 1);
}
#else
uniform sampler2D _MainTex;
uniform sampler2D _Bloom;
uniform float _BloomStrength;
uniform float _Vignette;

void main()
{
    vec4 light = texture(_MainTex, uv);
    vec3 c = light.rgb;
#ifdef BLOOM
    c += texture(_Bloom, uv).rgb * _BloomStrength;
#endif
    vec2 off = uv - 0.5;
    c *= 1.0 - _Vignette * smoothstep(0.12, 0.62, dot(off, off) * 1.35);
    // Below a half nothing changes; above, the highlights bend towards white.
    vec3 high = max(c - 0.5, 0.0);
    c = min(c, 0.5) + high / (1.0 + high * 1.6);
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5;
    Pixel = vec4(Seen(c) + grain / 255.0, light.a);
}
#endif
