// The edge of a thing: its back, grown by a few pixels, in one colour.
#pragma queue 2050
#pragma cull Front
#pragma value _Pixels 2.5

varying vec4 color;

#ifdef VERTEX
uniform float _Pixels;

void main()
{
    color = Tint;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
    vec2 out_ = (ViewProjection * vec4(Turned(Normal), 0)).xy * Screen.xy;
    gl_Position.xy += normalize(out_ + 1e-6) * _Pixels * 2.0 * Screen.zw * gl_Position.w;
}
#else
void main()
{
    Pixel = vec4(color.rgb, 1);
}
#endif
