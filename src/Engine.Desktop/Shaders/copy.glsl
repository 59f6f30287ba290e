#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;

void main() { Pixel = texture(_MainTex, uv); }
#endif
