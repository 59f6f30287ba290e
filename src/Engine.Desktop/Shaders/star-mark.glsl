// A star on a map: a white heart in coloured light, round on the screen however its quad lies; from near a ball in its corona. With _Ring it is
// only the thin ring that stands around one. The quad reaches from -1 to 1.
#pragma queue 2760
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Ring 0
#pragma value _Strength 1
#pragma value _Pixels 7

varying vec4 color;
varying vec2 corner;
varying float ball;

#ifdef VERTEX
uniform float _Pixels;

void main()
{
    color = vec4(Tint.rgb, Tint.a);
    corner = Uv.xy * 2.0 - 1.0;
    vec3 place = ToWorld(vec3(0));
    vec3 right = vec3(View[0][0], View[1][0], View[2][0]) * length(Turned(vec3(1, 0, 0)));
    vec4 middle = ViewProjection * vec4(place, 1);
    vec4 edge = ViewProjection * vec4(place + right, 1);
    float seen = length((edge.xy / edge.w - middle.xy / middle.w) * Screen.xy * 0.5);
    ball = smoothstep(30.0, 75.0, seen);
    middle.xy += corner * max(seen, _Pixels) * 2.0 * Screen.zw * middle.w;
    gl_Position = middle;
}
#else
uniform float _Ring;
uniform float _Strength;

void main()
{
    float r = length(corner);
    float near = max(1.0 - r, 0.0);
    if (_Ring > 0.0)
    {
        float line = 1.0 - smoothstep(0.0, fwidth(r) * 1.6, abs(r - 0.62));
        Pixel = vec4(color.rgb * color.a * line * _Strength, 1);
        return;
    }

    float size = mix(0.15, 0.21, ball);
    float heart = smoothstep(size + 0.05 * (1.0 - ball) + 0.006, size - 0.05 * (1.0 - ball), r);
    // Light flows out of it unevenly, and the more the nearer one is.
    float way = atan(corner.y, corner.x);
    float flames = 1.0 + ball * 0.35 * sin(way * 5.0 + Time.x * 0.11) * sin(way * 9.0 - Time.x * 0.17 + r * 9.0);
    float rays = (max(0.0, 1.0 - abs(corner.x) * 34.0) * (1.0 - ball) + max(0.0, 1.0 - abs(corner.y) * mix(34.0, 60.0, ball))) * near * near;
    vec3 light = color.rgb * (near * near * near * 0.75 * flames + rays * 0.5 + smoothstep(0.34, 0.12, r) * 0.9 * flames);
    // Its edge has its colour, its middle is white.
    float facing = sqrt(max(1.0 - r * r / (size * size), 0.0));
    vec3 surface = mix(vec3(1), color.rgb * (0.35 + 0.45 * facing) + 0.5 * facing * facing * facing, ball);
    Pixel = vec4(mix(light, light * (1.0 - 0.8 * ball) + surface, heart) * _Strength * color.a, 1);
}
#endif
