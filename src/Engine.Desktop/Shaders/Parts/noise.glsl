#ifdef FRAGMENT
uniform float _Seed;

uint Hash(ivec3 p)
{
    uint h = uint(p.x) * 73856093u ^ uint(p.y) * 19349663u ^ uint(p.z) * 83492791u ^ uint(int(_Seed)) * 2654435761u;
    h ^= h >> 15;
    h *= 2246822519u;
    h ^= h >> 13;
    h *= 3266489917u;
    return h >> 16;
}

float Slope(ivec3 corner, vec3 way)
{
    uint h = Hash(corner);
    // One of sixteen directions, told by four bits.
    float u = (h & 8u) == 0u ? way.x : way.y;
    float v = (h & 12u) == 0u ? way.y : ((h & 13u) == 12u ? way.x : way.z);
    return ((h & 1u) == 0u ? u : -u) + ((h & 2u) == 0u ? v : -v);
}

// From 0 to 1, mostly near a half.
float Noise(vec3 p)
{
    ivec3 i = ivec3(floor(p));
    vec3 w = fract(p);
    vec3 f = w * w * w * (w * (w * 6.0 - 15.0) + 10.0);
    vec4 low = vec4(Slope(i, w), Slope(i + ivec3(1, 0, 0), w - vec3(1, 0, 0)),
        Slope(i + ivec3(0, 1, 0), w - vec3(0, 1, 0)), Slope(i + ivec3(1, 1, 0), w - vec3(1, 1, 0)));
    vec4 high = vec4(Slope(i + ivec3(0, 0, 1), w - vec3(0, 0, 1)), Slope(i + ivec3(1, 0, 1), w - vec3(1, 0, 1)),
        Slope(i + ivec3(0, 1, 1), w - vec3(0, 1, 1)), Slope(i + ivec3(1, 1, 1), w - vec3(1, 1, 1)));
    vec4 a = mix(low, high, f.z);
    vec2 b = mix(a.xy, a.zw, f.y);
    return clamp(mix(b.x, b.y, f.x) * 0.62 + 0.5, 0.0, 1.0);
}

// Turned at each step, or the grid below would show.
const mat3 Twist = mat3(0.0, 1.6, 1.2, -1.6, 0.72, -0.96, -1.2, -0.96, 1.28) * 1.015;

float Cloudy(vec3 p, int octaves)
{
    float sum = 0.0, part = 0.5;
    for (int i = 0; i < octaves; i++)
    {
        sum += part * Noise(p);
        p = Twist * p + 17.3;
        part *= 0.5;
    }
    return sum;
}

float Ridged(vec3 p, int octaves)
{
    float sum = 0.0, part = 0.5;
    for (int i = 0; i < octaves; i++)
    {
        float n = 1.0 - abs(Noise(p) * 2.0 - 1.0);
        sum += part * n * n;
        p = Twist * p + 7.7;
        part *= 0.5;
    }
    return sum;
}
#endif
