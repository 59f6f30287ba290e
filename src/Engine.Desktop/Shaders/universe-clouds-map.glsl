// Paints how thick the clouds of a planet are, once: fronts that wind around the ball, torn into small ones. They drift over its ground. FINE is for one
// that is seen from near by.
#pragma name Hidden/Universe/CelestialBodies/TerrestrialCloudsGen
#pragma use noise
#pragma use cube
#pragma value _Axis 0 1 0
#pragma use pass

#ifdef FRAGMENT
uniform float _CloudsThreshold;
uniform float _CloudsCapThreshold;

#ifdef FINE
const int Octaves = 9;
#else
const int Octaves = 6;
#endif

void main()
{
    vec3 d = FromPole(FromMap(at));
    vec3 c = d * vec3(2.2, 3.4, 2.2) + 31.0;
    vec3 swirl = vec3(Noise(c), Noise(c + 4.0), Noise(c + 8.0)) - 0.5;
    vec3 curl = vec3(Noise(c * 2.7 + 11.0), Noise(c * 2.7 + 15.0), Noise(c * 2.7 + 19.0)) - 0.5;
    float least = mix(_CloudsThreshold, _CloudsCapThreshold, smoothstep(0.5, 0.9, abs(d.y)));
    float thick = Cloudy(c + swirl * 1.9 + curl * 0.5, Octaves) + 0.07 * cos(d.y * 9.0 + swirl.x * 5.0);
    float torn = Cloudy(d * 9.0 + swirl * 3.0 + curl, Octaves - 1) - 0.5;
    Pixel = vec4(vec3(smoothstep(0.37 + 0.4 * least, 0.62 + 0.4 * least, thick + torn * 0.55)), 1);
}
#endif
