// The circle on the map in which fleets gather: a ring that burns down like a clock, arcs that turn around it, and a wave that calls outwards. _Left is the
// share of the time that remains, _Open how far it has opened, _Light its strength, _Haste how soon the end is. The plate reaches from -1 to 1, the ring to 0.88.
// Lines have at most four pixels, and from near, where there are ships to look at, little is left of it.
#pragma queue 2690
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Left 1
#pragma value _Open 1
#pragma value _Light 1
#pragma value _Haste 0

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
uniform float _Left;
uniform float _Open;
uniform float _Light;
uniform float _Haste;

float line(float far, float at, float width, float pixel)
{
    float half_ = clamp(width * 0.5, pixel * 0.7, pixel * mix(0.8, 1.6, smoothstep(150.0, 500.0, depth)));
    return 1.0 - smoothstep(half_, half_ + pixel, abs(far - at));
}

void main()
{
    float far = length(corner) / max(_Open, 0.01);
    if (far > 1.0)
        discard;

    float pixel = max(fwidth(far), 0.0001);
    float turn = atan(corner.x, corner.y) / 6.2831853;
    float away = smoothstep(150.0, 500.0, depth);
    float beat = 0.75 + 0.25 * sin(Time.x * mix(2.0, 12.0, _Haste));

    // What is left of the time runs clockwise from the top.
    float at = fract(turn + 1.0);
    float left = smoothstep(0.0, 0.004, _Left - at);
    float ring = line(far, 0.88, 0.016, pixel) * mix(0.22, 1.0, left) + 0.34 * exp(-abs(far - 0.88) * 34.0) * left * beat * away;
    float tip = exp(-pow((at - _Left) * 90.0, 2.0)) * exp(-pow((far - 0.88) * 34.0, 2.0)) * 1.6 * away;

    // Arcs outside and ticks inside.
    float arcs = smoothstep(0.62, 0.56, abs(fract((turn + Time.x * 0.012) * 3.0) - 0.5) * 2.0) * line(far, 0.955, 0.01, pixel) * 0.7;
    float beside = (0.5 - abs(fract(turn * 24.0) - 0.5)) * 0.2618 * far;
    float ticks = line(beside, 0.0, 0.011, pixel) * smoothstep(0.80 - pixel, 0.80 + pixel, far) * smoothstep(0.845 + pixel, 0.845 - pixel, far) * 0.5;

    // The call.
    float way = fract(Time.x * mix(0.22, 0.9, _Haste));
    float wave = exp(-pow((far - way * 0.88) * 26.0, 2.0)) * (1.0 - way) * 0.32 * step(far, 0.88) * away;
    float floor_ = smoothstep(0.2, 0.88, far) * step(far, 0.88) * 0.09 * away;
    Pixel = vec4(color.rgb * color.a * _Light * mix(0.3, 1.0, away) * (ring + tip + arcs + ticks + wave + floor_), 1);
}
#endif
