// The stars of a system's sky. Each is a triangle around a point; Uv: which corner, size; the colour's alpha is its brightness.
#pragma name Hidden/Universe/Starfield
#pragma queue 1010
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec2 corner;
varying vec3 light;

#ifdef VERTEX
uniform vec4 _ParallaxOffset;

void main()
{
    float turn = Uv.x * 2.0943951;
    corner = vec2(cos(turn), sin(turn)) * 2.0;
    // Most are faint points, few are bright.
    float rank = fract(dot(Position, vec3(127.1, 311.7, 74.7)) * 43.7);
    rank = pow(rank, 12.0);
    float size = max(Uv.y * 1250.0 * (0.9 + 2.4 * rank) * Screen.y / 1080.0, 0.8);
    light = Light(Color.rgb) * (Color.a * Color.a * 1.1 + rank * 2.6);
    vec4 p = ViewProjection * vec4(ToWorld(Position), 1);
    p.xy += (corner * size * 2.0 * Screen.zw + _ParallaxOffset.xy) * p.w;
    p.z = p.w * 0.9999;
    gl_Position = p;
}
#else
void main()
{
    float core = max(1.0 - dot(corner, corner), 0.0);
    Pixel = vec4(light * core * core, 1);
}
#endif
