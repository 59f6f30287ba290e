// One level of a cube from another one: the mean of a round spot, some three pixels wide.
#pragma name Vantro/LegacyCubeBlur
#pragma use cube
#pragma use pass

#ifdef FRAGMENT
uniform samplerCube _MainTex;
uniform float _Face;
uniform float _Texel;       // width of a pixel, where half a face has 1
uniform float _Level;       // of the picture that is read

const int Samples = 12;

void main()
{
    vec3 way = CubeDirection(int(_Face), at);
    vec3 side = normalize(cross(way, abs(way.y) < 0.9 ? vec3(0, 1, 0) : vec3(1, 0, 0)));
    vec3 up = cross(way, side);
    vec3 sum = textureLod(_MainTex, way, _Level).rgb;
    for (int i = 0; i < Samples; i++)
    {
        float turn = float(i) * 2.39996;
        float reach = sqrt((float(i) + 0.5) / float(Samples)) * _Texel * 1.5;
        sum += textureLod(_MainTex, way + (side * cos(turn) + up * sin(turn)) * reach, _Level).rgb;
    }
    Pixel = vec4(sum / float(Samples + 1), 1);
}
#endif
