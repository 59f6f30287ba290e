// Paints the shape of the clouds behind a star system, once: alpha says how thick they are, and the colour is that of their bright edges.
#pragma name Hidden/BackdropCopy
#pragma use noise
#pragma depth none
#pragma cull None
#pragma value _Seed 1
#pragma value _Scale 2.2
#pragma value _Rim 0.5 0.35 0.3

varying vec2 at;

#ifdef VERTEX
void main()
{
    at = Corner();
    gl_Position = vec4(at, 0, 1);
}
#else
uniform float _Scale;
uniform vec3 _Rim;

void main()
{
    vec3 p = vec3(at * vec2(1.6, 1.0) * _Scale * 0.5, _Seed * 0.73);
    vec3 bend = vec3(Cloudy(p + 3.0, 4), Cloudy(p + 8.0, 4), 0.0) - 0.47;
    float broad = smoothstep(0.36, 0.66, Cloudy(p * 0.7 + bend * 1.2 + 20.0, 3));
    float folds = Cloudy(p * 1.5 + bend * 2.6, 7);
    float thick = smoothstep(0.34, 0.72, folds) * (0.25 + 0.75 * broad);

    // Dark dust in front, with a lit edge where it ends.
    float dust = smoothstep(0.46, 0.70, Ridged(p * 1.1 + bend * 1.8 + 40.0, 6)) * broad;
    thick *= 1.0 - 0.8 * dust;
    float rim = dust * (1.0 - dust) * 4.0 * smoothstep(0.45, 0.75, folds);
    Pixel = vec4(_Rim * rim * 0.35, thick);
}
#endif
