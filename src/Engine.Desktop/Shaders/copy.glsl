#pragma depth none
#pragma cull None

varying vec2 uv;

#ifdef VERTEX
void main()
{
    uv = Corner() * 0.5 + 0.5;
    gl_Position = vec4(Corner(), 0, 1);
}
#else
uniform sampler2D _MainTex;

void main() { Pixel = texture(_MainTex, uv); }
#endif
