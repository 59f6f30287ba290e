// Paints a moon of rock, once: craters of many sizes, and plains where old ones were filled.
#pragma name Hidden/Universe/CelestialBodies/MoonSurfaceGen
#pragma use noise
#pragma use cube
#pragma value _Axis 0 1 0
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _GradientMap;
uniform vec3 _LocalSun;
uniform vec4 _SurfaceTex_ST;
uniform vec3 _DetailColor0;

// A bowl with a raised rim in some cells of a grid.
float Craters(vec3 p, float share)
{
    ivec3 cell = ivec3(floor(p - 0.5));
    float sum = 0.0;
    for (int i = 0; i < 8; i++)
    {
        ivec3 c = cell + ivec3(i & 1, i >> 1 & 1, i >> 2);
        uint h = Hash(c);
        vec3 middle = vec3(c) + 0.5 + (vec3(h & 31u, h >> 5 & 31u, h >> 10 & 31u) / 31.0 - 0.5) * 0.5;
        float size = 0.18 + 0.24 * float(h >> 3 & 15u) / 15.0;
        float d = length(p - middle) / size;
        float bowl = d < 1.0 ? (d * d - 0.8) : 0.2 * exp(-(d - 1.0) * 5.0);
        sum += float(h & 255u) / 255.0 < share ? bowl * size : 0.0;
    }
    return sum;
}

float Height(vec3 d)
{
    vec3 p = d + vec3(_SurfaceTex_ST.zw * 5.0, 3.0);
    return Craters(p * 2.3, 0.5) * 0.42 + Craters(p * 5.1 + 7.0, 0.6) * 0.2 + Craters(p * 11.0 + 3.0, 0.6) * 0.09 + Cloudy(p * 3.0, 5) * 0.10;
}

void main()
{
    vec3 d = FromPole(FromMap(at));
    float h = Height(d);
    float plains = Cloudy(d * 1.4 + _SurfaceTex_ST.z * 9.0, 4);
    vec3 color = texture(_GradientMap, vec2(clamp(plains * 1.5 - 0.25 + h * 0.6, 0.02, 0.98), 0.5)).rgb;
    color = mix(color, _DetailColor0, 0.25 * smoothstep(0.5, 0.7, Cloudy(d * 7.0 + 4.0, 4)));
    float rise = Height(normalize(d + FromPole(_LocalSun) * 0.03)) - h;
    Pixel = vec4(color * clamp(1.0 - rise * 11.0, 0.35, 1.7), 0.5);
}
#endif
