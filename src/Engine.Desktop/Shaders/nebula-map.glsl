// Paints the sky's faint clouds onto a cube, once.
#pragma use noise
#pragma use cube
#pragma use pass
#pragma value _Seed 4
#pragma value _Base 0.030 0.040 0.075
#pragma value _ColorA 0.10 0.20 0.36
#pragma value _ColorB 0.28 0.14 0.30
#pragma value _ColorC 0.08 0.30 0.32

#ifdef FRAGMENT
uniform float _Face;
uniform vec3 _Base;
uniform vec3 _ColorA;
uniform vec3 _ColorB;
uniform vec3 _ColorC;

void main()
{
    vec3 d = CubeDirection(int(_Face), at);
    vec3 bend = vec3(Cloudy(d * 1.6 + 3.0, 5), Cloudy(d * 1.6 + 8.0, 5), Cloudy(d * 1.6 + 14.0, 5)) - 0.48;
    vec3 p = d * 1.5 + bend * 2.2;

    // One broad band across the sky holds most of it; dark lanes cut through.
    float band = exp(-pow(dot(d, normalize(vec3(0.28, 0.86, 0.42))) + bend.x * 0.5, 2.0) * 7.0);
    float thick = smoothstep(0.40, 0.85, Cloudy(p, 7)) * (0.25 + band);
    float lanes = smoothstep(0.30, 0.62, Ridged(p * 1.4 + 21.0, 6));
    thick *= 1.0 - 0.65 * lanes * band;

    vec3 hue = mix(_ColorA, _ColorB, smoothstep(0.38, 0.62, Cloudy(d * 1.1 + 40.0, 4)));
    hue = mix(hue, _ColorC, smoothstep(0.50, 0.72, Cloudy(d * 1.4 + 60.0, 4)));
    vec3 c = _Base * (0.55 + 0.6 * band) + hue * thick * 1.25;
    Pixel = vec4(c, 1);
}
#endif
