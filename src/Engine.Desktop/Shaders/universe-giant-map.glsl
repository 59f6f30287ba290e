// Paints the bands and storms of a giant, once.
#pragma name Hidden/Universe/CelestialBodies/GasGiantSurfaceGen
#pragma use noise
#pragma use cube
#pragma value _Axis 0 1 0
#pragma use pass
#pragma value _DetailMap_ST 0.142 1 0 0

#ifdef FRAGMENT
uniform vec4 _DetailMap_ST;
uniform vec4 _HSVOffset;
uniform float _DetailMapMipLevel;
uniform vec3 _BandColor0;
uniform vec3 _BandColor1;
uniform vec3 _BandColor2;
uniform vec3 _BandColor3;

vec3 Shift(vec3 c, vec2 by)
{
    float grey = dot(c, vec3(0.3, 0.59, 0.11));
    float s = sin(by.x * 6.283), k = cos(by.x * 6.283);
    vec3 axis = vec3(0.57735);
    c = c * k + cross(axis, c) * s + axis * dot(axis, c) * (1.0 - k);
    return mix(vec3(grey), c, 1.0 + by.y * 4.0);
}

void main()
{
    vec3 d = FromPole(FromMap(at));

    float kind = floor(_DetailMap_ST.z * 7.0 + 0.5);
    vec3 o = vec3(kind * 3.7);
    float sharp = 1.0 - _DetailMapMipLevel * 0.12;
    vec3 bend = vec3(Cloudy(d * vec3(3, 7, 3) + o, 4), 0, Cloudy(d * vec3(3, 7, 3) + o + 5.0, 4)) - 0.48;
    float y = d.y + bend.x * 0.09 + bend.z * 0.04 * sin(d.y * 14.0);
    float wide = Noise(vec3(2.0 + kind, y * (4.0 + kind * 0.5) + 3.0, 1.0));
    float fine = Cloudy(vec3(d.x * 0.7, y * 24.0, d.z * 0.7) + o, 4);
    vec3 c = mix(_BandColor0, _BandColor1, smoothstep(0.25, 0.75, wide));
    c = mix(c, _BandColor2, smoothstep(0.42, 0.66, fine) * 0.55 * sharp);
    c = mix(c, _BandColor3, smoothstep(0.62, 0.98, abs(d.y)) * 0.7);

    // One great storm.
    vec3 eye = normalize(vec3(sin(kind * 2.1), -0.33 + 0.1 * sin(kind), cos(kind * 2.1)));
    vec3 off = (d - eye) * vec3(1.0, 1.9, 1.0);
    float storm = exp(-dot(off, off) * 34.0);
    c = mix(c, _BandColor2 * 1.15 + 0.05, storm * (0.6 + 0.4 * sin(length(off) * 60.0 + bend.x * 8.0)));
    Pixel = vec4(Shift(c, _HSVOffset.xy), 0.5);
}
#endif
