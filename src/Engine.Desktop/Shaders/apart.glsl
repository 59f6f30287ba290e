// Lays what was drawn apart over the picture: as light alone, or also hiding what is behind it.
#pragma blend Premultiplied
#pragma use pass
#pragma value _Hides 0

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform float _Hides;

void main()
{
    vec4 seen = texture(_MainTex, uv);
    Pixel = vec4(seen.rgb, seen.a * _Hides);
}
#endif
