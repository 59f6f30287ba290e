// From light to what the screen shows: highlights rolled off and a grain too fine to see against bands. The window also gets glow,
// darker corners and smooth edges.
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

vec3 Show(vec3 light, vec3 glow, float shade)
{
    vec3 c = (light + glow) * shade;
    // Below a half nothing changes; above, the highlights bend towards white.
    vec3 high = max(c - 0.5, 0.0);
    return Seen(min(c, 0.5) + high / (1.0 + high * 1.6));
}

#ifdef WINDOW
float Brightness(ivec2 at)
{
    return sqrt(min(dot(texelFetch(_MainTex, at, 0).rgb, vec3(0.30, 0.59, 0.11)), 1.0));
}

// Along an edge, colours from both of its ends take the steps out of it. Answers no way where there is none.
vec2 WayOfEdge(ivec2 at, float own)
{
    float a = Brightness(at + ivec2(-1, 1)), b = Brightness(at + ivec2(1, 1));
    float c = Brightness(at + ivec2(-1, -1)), d = Brightness(at + ivec2(1, -1));
    float low = min(own, min(min(a, b), min(c, d))), high = max(own, max(max(a, b), max(c, d)));
    vec2 way = vec2(c + d - a - b, a + c - b - d);
    way /= min(abs(way.x), abs(way.y)) + max((a + b + c + d) / 32.0, 0.008);
    return high - low < max(0.05, high * 0.12) ? vec2(0) : clamp(way, -6.0, 6.0);
}
#endif

void main()
{
    ivec2 at = ivec2(gl_FragCoord.xy);
    vec4 light = texelFetch(_MainTex, at, 0);
    vec2 off = uv - 0.5;
    float shade = 1.0 - _Vignette * smoothstep(0.12, 0.62, dot(off, off) * 1.35);
#ifdef WINDOW
    vec3 glow = texture(_Bloom, uv).rgb * _BloomStrength;
    vec2 way = WayOfEdge(at, Brightness(at)) / vec2(textureSize(_MainTex, 0));
    vec3 c = Show(light.rgb, glow, shade);
    if (way != vec2(0))
    {
        vec3 near = Show(texture(_MainTex, uv - way / 6.0).rgb, glow, shade) + Show(texture(_MainTex, uv + way / 6.0).rgb, glow, shade);
        vec3 far = Show(texture(_MainTex, uv - way / 2.0).rgb, glow, shade) + Show(texture(_MainTex, uv + way / 2.0).rgb, glow, shade);
        c = near * 0.3 + far * 0.2;
    }
#else
    vec3 c = Show(light.rgb, vec3(0), shade);
#endif
    float grain = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) - 0.5;
    Pixel = vec4(c + grain / 255.0, light.a);
}
#endif
