// Brings a picture in as far as "_Progress" says.
#pragma use pass
#pragma value _Progress 1

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform float _Progress;

// What is finished from it is as seen, and premultiplied.
void main() { Pixel = texture(_MainTex, uv) * vec4(vec3(Light(vec3(_Progress))), _Progress); }
#endif
