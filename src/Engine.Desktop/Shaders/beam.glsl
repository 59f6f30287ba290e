// Lines and trails: a bright thread in a soft band. Uv.y runs across it.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec4 color;
varying float across;

#ifdef VERTEX
void main()
{
    color = vec4(Light(Color.rgb), Color.a) * Tint;
    across = Uv.y * 2.0 - 1.0;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#else
void main()
{
    float near = 1.0 - abs(across);
    Pixel = vec4(color.rgb * (near * near * 0.55 + smoothstep(0.55, 0.95, near)), color.a);
}
#endif
