// A picture of few large stones that become many small ones, until it is whole.
#pragma use interface
#pragma value _Transition 1

#ifdef FRAGMENT
uniform float _Transition;   // 0: four stones a side, 1: the picture itself

void main()
{
    float count = exp2(2.0 + floor(_Transition * 6.0));
    vec2 at = _Transition < 1.0 ? (floor(uv * count) + 0.5) / count : uv;
    vec4 texel = textureLod(_MainTex, at, 0.0);
    Pixel = vec4(texel.rgb * color.rgb * texel.a, texel.a) * color.a;
}
#endif
