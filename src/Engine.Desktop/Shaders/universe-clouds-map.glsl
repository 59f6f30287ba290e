// Paints how thick the clouds of a planet are, once. They drift over its ground.
#pragma name Hidden/Universe/CelestialBodies/TerrestrialCloudsGen
#pragma use noise
#pragma use cube
#pragma value _Axis 0 1 0
#pragma use pass

#ifdef FRAGMENT
uniform float _CloudsThreshold;
uniform float _CloudsCapThreshold;

void main()
{
    vec3 d = FromPole(FromMap(at));
    vec3 c = d * vec3(2.2, 3.4, 2.2) + 31.0;
    vec3 swirl = vec3(Noise(c), Noise(c + 4.0), Noise(c + 8.0)) - 0.5;
    float least = mix(_CloudsThreshold, _CloudsCapThreshold, smoothstep(0.5, 0.9, abs(d.y)));
    Pixel = vec4(vec3(smoothstep(0.36 + 0.4 * least, 0.66 + 0.4 * least, Cloudy(c + swirl * 1.1, 6) + 0.05 * cos(d.y * 9.0))), 1);
}
#endif
