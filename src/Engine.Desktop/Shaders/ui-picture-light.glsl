// A picture of the interface as light.
#pragma use interface
#pragma blend Additive

#ifdef FRAGMENT
void main() { Pixel = texture(_MainTex, uv) * color; }
#endif
