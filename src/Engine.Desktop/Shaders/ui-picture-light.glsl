// A picture of the interface as light.
#pragma queue 4000
#pragma blend Additive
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

void main() { Pixel = texture(_MainTex, uv) * color; }
#endif
