// The mark of a ship on the galaxy's map: a hull in the light, with coloured edges. They end softly however few pixels it has.
#pragma queue 2770
#pragma blend Alpha
#pragma depth test
#pragma cull None

varying vec3 shade;
varying vec4 color;
varying float inner;    // 0 at the outline, 1 in the middle

#ifdef VERTEX
void main()
{
    shade = Light(Color.rgb);
    color = Tint;
    inner = Uv.w;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#else
void main()
{
    float pixels = inner / max(fwidth(inner), 1e-5);
    vec3 hull = mix(color.rgb, vec3(1), 0.7) * shade;
    Pixel = vec4(mix(color.rgb, hull, smoothstep(0.7, 2.0, pixels)), color.a * min(pixels, 1.0));
}
#endif
