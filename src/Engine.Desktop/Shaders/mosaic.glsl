// A picture of few large stones that become many small ones, until it is whole.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma value _Transition 1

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
uniform float _Transition;   // 0: four stones a side, 1: the picture itself

void main()
{
    float count = exp2(2.0 + floor(_Transition * 6.0));
    vec2 at = _Transition < 1.0 ? (floor(uv * count) + 0.5) / count : uv;
    vec4 texel = textureLod(_MainTex, at, 0.0);
    Pixel = vec4(texel.rgb * color.rgb * texel.a, texel.a) * color.a;
}
#endif
