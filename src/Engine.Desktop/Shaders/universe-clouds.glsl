// Paints the shape of the clouds behind a star system, once: alpha says how thick they are, and the colour is that of their bright edges.
#pragma name Hidden/BackdropCopy
#pragma use noise
#pragma use pass
#pragma value _Seed 1
#pragma value _Scale 2.2
#pragma value _Rim 0.5 0.35 0.3
#pragma value _Cover 0.5
#pragma value _Dust 0.8
#pragma value _Threads 0

#ifdef FRAGMENT
uniform float _Scale;
uniform vec3 _Rim;
uniform float _Cover;
uniform float _Dust;
uniform float _Threads;   // fine ones in place of billows
uniform float _Ring;      // a shell that an old star threw off
uniform float _Band;      // all of it in one stripe across the sky
uniform float _Core;      // brightest around one place

void main()
{
    vec3 p = vec3(at * vec2(1.6, 1.0) * _Scale * 0.5, _Seed * 0.73);
    vec3 bend = vec3(Cloudy(p + 3.0, 4), Cloudy(p + 8.0, 4), 0.0) - 0.47;
    float broad = smoothstep(0.36, 0.66, Cloudy(p * 0.7 + bend * 1.2 + 20.0, 3));
    float folds = mix(Cloudy(p * 1.5 + bend * 2.6, 7), Ridged(p * 1.2 + bend * 1.5, 6) * 0.92, _Threads);
    float least = 0.56 - 0.44 * _Cover;
    float thick = smoothstep(least, least + 0.38, folds) * (0.25 + 0.75 * broad);

    float turn = _Seed * 1.7;
    vec2 middle = vec2(cos(turn), sin(turn)) * 0.45;
    vec2 off = at * vec2(1.6, 1.0) - middle + bend.xy * 0.35;
    float shell = exp(-pow((length(off) - 0.62) * 4.2, 2.0)) * 1.7 + 0.12;
    float stripe = exp(-pow(dot(at + bend.xy * 0.4, vec2(sin(turn), cos(turn))) * 2.1, 2.0)) * 1.5 + 0.06;
    float heart = exp(-dot(off, off) * 2.2);
    thick *= mix(1.0, shell, _Ring) * mix(1.0, stripe, _Band) * mix(1.0, 0.25 + 2.2 * heart, _Core);

    // Dark dust in front, with a lit edge where it ends.
    float dust = smoothstep(0.46, 0.70, Ridged(p * 1.1 + bend * 1.8 + 40.0, 6)) * broad;
    thick *= 1.0 - _Dust * dust;
    float rim = dust * (1.0 - dust) * 4.0 * smoothstep(0.45, 0.75, folds);
    Pixel = vec4(_Rim * (rim * 0.35 * _Dust + heart * heart * _Core * 0.30), thick * 0.72);
}
#endif
