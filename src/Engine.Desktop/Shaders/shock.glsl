// A ring of light for particles, sharp outside and soft inside.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec4 color;
varying vec2 corner;

#ifdef VERTEX
void main()
{
    color = vec4(Light(Color.rgb), Color.a) * Tint;
    corner = Uv.xy * 2.0 - 1.0;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#else
void main()
{
    float far = length(corner);
    float ring = smoothstep(1.0, 0.93, far) * pow(clamp(far, 0.0, 1.0), 7.0);
    Pixel = vec4(color.rgb * ring, color.a);
}
#endif
