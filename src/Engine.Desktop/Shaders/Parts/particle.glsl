// A particle: its colour, and where on it a pixel lies, from -1 to 1 both ways.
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
#endif
