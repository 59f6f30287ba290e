// The ways on which planets circle a star of the galaxy's map, on a plate that lies on it: from near one sees that there is a system.
#pragma queue 2710
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma use orbit

varying vec4 color;
varying vec2 corner;
varying vec4 radii;
varying vec4 turns;

#ifdef VERTEX
void main()
{
    float seed = SeedOf(ToWorld(vec3(0)));
    vec2 a = Orbit(seed, 0.0), b = Orbit(seed, 1.0), c = Orbit(seed, 2.0), d = Orbit(seed, 3.0);
    radii = vec4(a.x, b.x, c.x, d.x);
    turns = vec4(a.y, b.y, c.y, d.y);
    corner = Uv.xy * 2.0 - 1.0;
    color = vec4(Tint.rgb, Tint.a * SystemLight());
    gl_Position = color.a > 0.0 ? ViewProjection * vec4(ToWorld(Position), 1) : vec4(2, 2, 2, 1);
}
#else
void main()
{
    float far = length(corner);
    vec4 line = smoothstep(fwidth(far), 0.0, abs(far - radii));
    // Each planet draws its way after it.
    vec4 after = 1.0 - fract(turns - atan(corner.y, corner.x) / 6.2831853);
    after *= after;
    Pixel = vec4(color.rgb * color.a * dot(line, 0.1 + 0.5 * after * after), 1);
}
#endif
