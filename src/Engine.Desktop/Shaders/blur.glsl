// A soft blur; two passes, across and up, make it round.
#pragma use pass
#pragma value _Way 1 0
#pragma value _Radius 4
#pragma value _Tint 1 1 1 1

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec2 _Way;
uniform float _Radius;
uniform vec4 _Tint;

void main()
{
    vec2 s = _Way * _Radius / vec2(textureSize(_MainTex, 0)) / 2.4;
    Pixel = texture(_MainTex, uv) * 0.2042
        + (texture(_MainTex, uv + s * 0.66) + texture(_MainTex, uv - s * 0.66)) * 0.1801
        + (texture(_MainTex, uv + s * 1.6) + texture(_MainTex, uv - s * 1.6)) * 0.1238
        + (texture(_MainTex, uv + s * 2.6) + texture(_MainTex, uv - s * 2.6)) * 0.0940;
    Pixel *= _Tint;
#ifdef BLUR_WRITE_ALPHA_ONE
    Pixel.a = 1.0;
#endif
}
#endif
