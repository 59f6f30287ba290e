// Takes the steps out of edges: along them, colours from both of their ends mix. Alpha holds the brightness.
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

void main()
{
    ivec2 at = ivec2(gl_FragCoord.xy);
    vec4 own = texelFetch(_MainTex, at, 0);
    float a = texelFetch(_MainTex, at + ivec2(-1, 1), 0).a, b = texelFetch(_MainTex, at + ivec2(1, 1), 0).a;
    float c = texelFetch(_MainTex, at + ivec2(-1, -1), 0).a, d = texelFetch(_MainTex, at + ivec2(1, -1), 0).a;
    float low = min(own.a, min(min(a, b), min(c, d))), high = max(own.a, max(max(a, b), max(c, d)));
    vec2 way = vec2(c + d - a - b, a + c - b - d);
    way = clamp(way / (min(abs(way.x), abs(way.y)) + max((a + b + c + d) / 32.0, 0.008)), -6.0, 6.0) / vec2(textureSize(_MainTex, 0));
    vec3 mixed = texture(_MainTex, uv - way * 0.3).rgb + texture(_MainTex, uv + way * 0.3).rgb;
    Pixel = vec4(high - low < max(0.05, high * 0.12) ? own.rgb : mixed * 0.5, 1);
}
#endif
