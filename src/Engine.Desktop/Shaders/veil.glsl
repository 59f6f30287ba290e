// Lays a picture over all that was drawn, as far as "_Alpha" says.
#pragma queue 4000
#pragma blend Alpha
#pragma use pass
#pragma value _Alpha 1

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform float _Alpha;

void main() { Pixel = vec4(Light(texture(_MainTex, uv).rgb), _Alpha); }
#endif
