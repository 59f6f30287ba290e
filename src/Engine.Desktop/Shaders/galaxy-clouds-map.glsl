// Paints the clouds among the stars of the galaxy's map onto a picture, once.
#pragma use noise
#pragma use pass
#pragma value _Seed 11
#pragma value _ColorA 0.16 0.34 0.62
#pragma value _ColorB 0.46 0.20 0.56
#pragma value _ColorC 0.62 0.32 0.16
#pragma value _ColorD 0.10 0.46 0.46

#ifdef FRAGMENT
uniform vec3 _ColorA;
uniform vec3 _ColorB;
uniform vec3 _ColorC;
uniform vec3 _ColorD;
uniform sampler2D _Realms;
uniform float _RealmsKey;    // 0 without realms

void main()
{
    vec3 p = vec3(at * 3.2, 0.5);
    vec3 bend = vec3(Cloudy(p * 0.9 + 3.0, 5), Cloudy(p * 0.9 + 8.0, 5), 0.48) - 0.48;
    float thick = smoothstep(0.42, 0.74, Cloudy(p + bend * 2.4, 8));
    thick *= 1.0 - 0.7 * smoothstep(0.35, 0.70, Ridged(p * 1.3 + bend + 21.0, 7));

    // Each region has a colour of its own.
    vec3 hue = mix(_ColorA, _ColorB, smoothstep(0.42, 0.56, Cloudy(p * 0.55 + 40.0, 3)));
    hue = mix(hue, _ColorC, smoothstep(0.50, 0.60, Cloudy(p * 0.6 + 60.0, 3)));
    hue = mix(hue, _ColorD, smoothstep(0.52, 0.62, Cloudy(p * 0.6 + 80.0, 3)));

    // A faction's space has clouds of its colour, and a faint light along its border.
    vec4 realm = texture(_Realms, uv + bend.xy * 0.03);
    realm.a *= step(0.5, _RealmsKey);
    float ruled = smoothstep(0.25, 0.85, realm.a);
    float own = smoothstep(0.42, 0.85, Cloudy(p * 1.9 + bend * 2.0 + 31.0, 7));
    // A dark yellow would be brown. So warm ones are embers: violet where they are thin, then red, and aglow where they are dense.
    vec3 flag = Light(realm.rgb);
    vec3 ember = mix(flag.rgr * vec3(0.46, 0.24, 0.66), flag * vec3(1.1, 0.32, 1.5), smoothstep(0.0, 0.25, own));
    ember = mix(ember, flag * vec3(1.7, 0.5 + 1.9 * flag.g, 1.0), smoothstep(0.2, 0.55, own));
    flag = mix(flag, ember, smoothstep(0.0, 0.5, flag.r - flag.b));
    hue = mix(hue, flag, ruled);
    thick = mix(thick, 0.45 * thick + 0.06 + 0.42 * own, ruled) + 0.16 * exp(-pow((realm.a - 0.42) * 9.0, 2.0)) * (0.5 + own);
    Pixel = vec4(Seen(hue * thick * smoothstep(1.0, 0.6, length(at))), 1);
}
#endif
