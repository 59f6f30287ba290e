// A picture of the user interface.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None

varying vec4 color;
varying vec2 uv;

#ifdef VERTEX
void main()
{
    color = Color;
    uv = Uv.xy;
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
}
#else
uniform sampler2D _MainTex;
#endif
