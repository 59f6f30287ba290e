// A bright line that runs over a graphic from left to right, and the faint light that goes with it.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma use rounded
#pragma value _LineTime 0
#pragma value _LineWidth 0.5

varying vec4 color;

#ifdef VERTEX
void main()
{
    color = Color;
    uv = Uv;
    halfSize = Uv1.xy;
    corners = Uv2;
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
}
#else
uniform float _LineTime;    // from 0 to 1: outside on one side, outside on the other
uniform float _LineWidth;   // of the light around it, as a share of the graphic

void main()
{
    float far = uv.x + (uv.y - 0.5) * 0.08 - mix(-_LineWidth, 1.0 + _LineWidth, _LineTime);
    float glow = max(1.0 - abs(far) / _LineWidth, 0.0);
    float line = clamp(1.5 - abs(far) / max(fwidth(uv.x), 1e-5), 0.0, 1.0);
    Pixel = vec4(color.rgb * color.a * (glow * glow * 0.4 + line * 0.55) * Shape(), 0);
}
#endif
