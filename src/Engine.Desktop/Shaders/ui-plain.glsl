// The inside of panels: colour and nothing else.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None

varying vec4 color;

#ifdef VERTEX
void main()
{
    color = vec4(Color.rgb * Color.a, Color.a);
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
}
#else
void main() { Pixel = color; }
#endif
