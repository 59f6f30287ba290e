// A part of a shield that was hit: cells of light, brightest at their edges. Uv.xy lies on the shield, one unit a cell.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec4 color;
varying vec2 place;

#ifdef VERTEX
void main()
{
    color = vec4(Light(Color.rgb), Color.a) * Tint;
    place = Uv.xy;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#else
void main()
{
    const vec2 cell = vec2(1.0, 1.7320508);
    vec2 a = mod(place, cell) - cell * 0.5;
    vec2 b = mod(place - cell * 0.5, cell) - cell * 0.5;
    vec2 off = abs(dot(a, a) < dot(b, b) ? a : b);
    float edge = max(dot(off, vec2(0.5, 0.8660254)), off.x) * 2.0;
    Pixel = vec4(color.rgb * (0.3 + 1.1 * smoothstep(0.78, 0.98, edge)), color.a);
}
#endif
