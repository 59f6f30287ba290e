// A ring on a plate that lies on the map: a line of one to four pixels with a soft glow. _Gaps cuts it into that many arcs, which turn at _Spin.
// With _Fades it is seen from afar only, where what it surrounds is small; with _Yields it is gone there, where many of them lie close together.
#pragma queue 2900
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Width 0.03
#pragma value _Glow 0.3
#pragma value _Gaps 0
#pragma value _Arc 0.6
#pragma value _Spin 0
#pragma value _Fades 0
#pragma value _Yields 0

varying vec4 color;
varying vec2 corner;
varying float depth;

#ifdef VERTEX
void main()
{
    color = Tint;
    corner = Uv.xy * 2.0 - 1.0;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
    depth = gl_Position.w;
}
#else
uniform float _Width;
uniform float _Glow;
uniform float _Gaps;
uniform float _Arc;
uniform float _Spin;
uniform float _Fades;
uniform float _Yields;

void main()
{
    float far = length(corner);
    float pixel = fwidth(far);
    float off = abs(far - 0.88);
    float width = clamp(_Width * 0.5, pixel * 0.6, pixel * 1.8);
    float strength = 1.0 - smoothstep(width, width + pixel, off) + _Glow * exp(-off * max(28.0, 0.14 / pixel)) * smoothstep(1.0, 0.95, far);
    if (_Gaps > 0.0)
    {
        float at = abs(fract((atan(corner.y, corner.x) / 6.2831853 + Time.x * _Spin) * _Gaps) - 0.5) * 2.0;
        strength *= smoothstep(_Arc + 0.04, _Arc - 0.16, at);
    }
    if (_Fades > 0.0)
        strength *= smoothstep(0.007, 0.015, pixel);
    if (_Yields > 0.0)
        strength *= smoothstep(950.0, 550.0, depth);
    Pixel = vec4(color.rgb * color.a * strength, 1);
}
#endif
