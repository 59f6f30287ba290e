// A star on a map: a white heart in coloured light, round on the screen however its quad lies. With _Ring it is only the thin ring that stands
// around one. The quad reaches from -1 to 1.
#pragma queue 2760
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Ring 0
#pragma value _Strength 1
#pragma value _Pixels 7

varying vec4 color;
varying vec2 corner;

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

    float heart = smoothstep(0.2, 0.1, r);
    float rays = (max(0.0, 1.0 - abs(corner.x) * 34.0) + max(0.0, 1.0 - abs(corner.y) * 34.0)) * near * near;
    vec3 light = color.rgb * (near * near * near * 0.75 + rays * 0.5 + smoothstep(0.34, 0.12, r) * 0.9);
    Pixel = vec4((light + vec3(heart)) * _Strength * color.a, 1);
}
#endif
