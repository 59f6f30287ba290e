// A round glow for particles, brightest in its middle.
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
    float near = max(1.0 - dot(corner, corner), 0.0);
    Pixel = vec4(color.rgb * (near * near + 0.6 * pow(near, 12.0)), color.a);
}
#endif
