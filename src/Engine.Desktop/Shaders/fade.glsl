// Brings a picture in as far as "_Progress" says.
#pragma depth none
#pragma cull None
#pragma value _Progress 1

varying vec2 uv;

#ifdef VERTEX
void main()
{
    uv = Corner() * 0.5 + 0.5;
    gl_Position = vec4(Corner(), 0, 1);
}
#else
uniform sampler2D _MainTex;
uniform float _Progress;

// What is finished from it is as seen, and premultiplied.
void main() { Pixel = texture(_MainTex, uv) * vec4(vec3(Light(vec3(_Progress))), _Progress); }
#endif
