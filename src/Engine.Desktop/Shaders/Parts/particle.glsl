// A particle: its colour, and where on it a pixel lies, from -1 to 1 both ways. _OneMinusVFXAlpha dims the effect that it belongs to.
#pragma depth test
#pragma cull None
#pragma value _OneMinusVFXAlpha 0

varying vec4 color;
varying vec2 corner;

#ifdef VERTEX
uniform float _OneMinusVFXAlpha;

void main()
{
    color = vec4(Light(Color.rgb), Color.a * (1.0 - _OneMinusVFXAlpha)) * Tint;
    corner = Uv.xy * 2.0 - 1.0;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#endif
