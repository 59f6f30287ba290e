// Deep space: a painted cube of faint clouds, behind everything.
#pragma queue 1000
#pragma depth test
#pragma cull None
#pragma value _Brightness 1

varying vec3 way;

#ifdef VERTEX
void main()
{
    vec2 at = Corner();
    way = (ClipToWorld * vec4(at, 1, 1)).xyz;
    gl_Position = vec4(at, 1, 1);
}
#else
uniform samplerCube _MainTex;
uniform float _Brightness;

void main()
{
    Pixel = vec4(Light(texture(_MainTex, way).rgb) * _Brightness, 1);
}
#endif
