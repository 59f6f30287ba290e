// Puts a picture into a part of another one.
#pragma use pass
#pragma value _Area 0 0 1 1

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec4 _Area;     // its lower left corner and its size, in shares

void main() { Pixel = texture(_MainTex, (uv - _Area.xy) / _Area.zw); }
#endif
