// Stars of a map: a pale heart in a glow of their colour, which reaches at least _Pixels to each side where the picture is 1080 pixels high or, upright, wide.
// Uv is the corner, Uv1.xyz points from the middle to it.
#pragma queue 2750
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Pixels 16

varying vec4 color;
varying vec2 corner;

#ifdef VERTEX
uniform float _Pixels;

void main()
{
    color = vec4(Light(Color.rgb), Color.a) * Tint;
    corner = Uv.xy * 2.0 - 1.0;
    vec3 out_ = Turned(Uv1.xyz);
    vec4 middle = ViewProjection * vec4(ToWorld(Position) - out_, 1);
    vec4 edge = ViewProjection * vec4(ToWorld(Position), 1);
    // Round on the screen, however the map lies.
    float seen = length((edge.xy / edge.w - middle.xy / middle.w) * Screen.xy * 0.5) * 0.7071;
    middle.xy += corner * max(seen, _Pixels * min(Screen.x, Screen.y) / 1080.0) * 2.0 * Screen.zw * middle.w;
    gl_Position = middle;
}
#else
void main()
{
    float near = max(1.0 - length(corner), 0.0);
    Pixel = vec4((color.rgb * near * near * near * 0.9 + mix(color.rgb, vec3(1), 0.6) * smoothstep(0.68, 0.84, near)) * color.a, 1);
}
#endif
