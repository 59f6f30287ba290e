// Lays a picture over all that was drawn, as far as "_Alpha" says.
#pragma queue 4000
#pragma blend Alpha
#pragma depth none
#pragma cull None
#pragma value _Alpha 1

varying vec2 uv;

#ifdef VERTEX
void main()
{
    uv = Corner() * 0.5 + 0.5;
    gl_Position = vec4(Corner(), 0, 1);
}
#else
uniform sampler2D _MainTex;
uniform float _Alpha;

void main() { Pixel = vec4(Light(texture(_MainTex, uv).rgb), _Alpha); }
#endif
