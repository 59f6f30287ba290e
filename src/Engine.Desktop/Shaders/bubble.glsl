// A shield around something large, on a ball of radius 1: brightest at its edge, with cells over which light drifts.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull Back

varying vec3 place;
varying vec3 way;
varying vec4 color;

#ifdef VERTEX
void main()
{
    place = ToWorld(Position);
    way = Position;
    color = Tint;
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
void main()
{
    vec3 ahead = normalize(way);
    float rim = 1.0 - abs(dot(ahead, normalize(Eye.xyz - place)));
    const vec2 cell = vec2(1.0, 1.7320508);
    vec2 at = vec2(atan(ahead.z, ahead.x) * 9.5492966, asin(clamp(ahead.y, -1.0, 1.0)) * 12.0);
    vec2 a = mod(at, cell) - cell * 0.5;
    vec2 b = mod(at - cell * 0.5, cell) - cell * 0.5;
    vec2 off = abs(dot(a, a) < dot(b, b) ? a : b);
    float edge = smoothstep(0.82, 0.99, max(dot(off, vec2(0.5, 0.8660254)), off.x) * 2.0);
    float drift = 0.5 + 0.5 * sin(ahead.y * 5.0 + ahead.x * 2.0 - Time.x * 0.9);
    Pixel = vec4(color.rgb * color.a * (rim * rim * rim * 0.8 + edge * drift * drift * (0.05 + 0.35 * rim)), 1);
}
#endif
