// Paints the surface of a planet, once: the six faces of a cube in two rows, each a little beyond its edges. RELIEF gives its normals and clouds, else its colours; GAS a giant's bands.
#pragma use noise
#pragma use cube
#pragma use pass
#pragma value _Seed 1
#pragma value _Scale 1.7
#pragma value _Sea 0.52
#pragma value _Ice 0.82
#pragma value _Clouds 0.55
#pragma value _DeepColor 0.03 0.10 0.22
#pragma value _ShoreColor 0.10 0.36 0.46
#pragma value _LowColor 0.26 0.36 0.22
#pragma value _DryColor 0.53 0.46 0.35
#pragma value _HighColor 0.50 0.47 0.45
#pragma value _Air 0.30 0.56 0.95 1

#ifdef FRAGMENT
uniform float _Scale;
uniform float _Sea;
uniform float _Ice;
uniform float _Clouds;
uniform vec3 _DeepColor;
uniform vec3 _ShoreColor;
uniform vec3 _LowColor;
uniform vec3 _DryColor;
uniform vec3 _HighColor;

float Height(vec3 d)
{
    vec3 p = d * _Scale + 11.0;
    vec3 bend = vec3(Noise(p * 1.3 + 5.0), Noise(p * 1.3 + 9.0), Noise(p * 1.3 + 13.0)) - 0.5;
    float land = Cloudy(p + bend * 0.6, 8);
    float hills = Ridged(p * 2.3 + bend * 0.6, 6);
    return land + (hills - 0.45) * 0.22 * smoothstep(_Sea - 0.06, _Sea + 0.12, land);
}

float CloudCover(vec3 d)
{
    vec3 p = d * vec3(2.2, 3.4, 2.2) + 31.0;
    vec3 swirl = vec3(Noise(p), Noise(p + 4.0), Noise(p + 8.0)) - 0.5;
    float c = Cloudy(p + swirl * 1.1, 7);
    return smoothstep(1.0 - _Clouds, 1.12 - _Clouds * 0.55, c + 0.06 * cos(d.y * 9.0));
}

vec3 Bands(vec3 d)
{
    vec3 bend = vec3(Cloudy(d * vec3(3, 7, 3), 5), 0, Cloudy(d * vec3(3, 7, 3) + 5.0, 5)) - 0.48;
    float y = d.y + bend.x * 0.10 + bend.z * 0.05 * sin(d.y * 14.0);
    float wide = Noise(vec3(2.0, y * 5.0 + 3.0, 1.0));
    float fine = Cloudy(vec3(d.x * 0.7, y * 26.0, d.z * 0.7), 4);
    vec3 c = mix(_LowColor, _DryColor, smoothstep(0.25, 0.75, wide));
    c = mix(c, _HighColor, smoothstep(0.42, 0.66, fine) * 0.55);
    return mix(c, _DeepColor, smoothstep(0.62, 0.98, abs(d.y)) * 0.7);
}

vec4 Ground(vec3 d)
{
    float h = Height(d);
    float wet = smoothstep(_Sea + 0.004, _Sea - 0.004, h);
    vec3 sea = mix(_ShoreColor, _DeepColor, smoothstep(0.0, 0.10, _Sea - h));
    float dry = Cloudy(d * 2.6 + 3.0, 5) + 0.18 - abs(abs(d.y) - 0.32) * 0.5;
    float up = (h - _Sea) * 4.5;
    vec3 land = mix(_LowColor, _DryColor, smoothstep(0.40, 0.62, dry));
    land = mix(land, _HighColor, smoothstep(0.35, 0.85, up));
    land *= 0.82 + 0.36 * Cloudy(d * 22.0, 4);
    float cold = abs(d.y) + (Cloudy(d * 5.0, 5) - 0.5) * 0.26 + max(up, 0.0) * 0.10;
    float ice = smoothstep(_Ice, _Ice + 0.05, cold);
    vec3 c = mix(mix(land, sea, wet), vec3(0.88, 0.92, 0.96), ice);

    // People live on shores, in clusters.
    float people = smoothstep(0.58, 0.74, Noise(d * 9.0 + 2.0)) * smoothstep(0.55, 0.85, Noise(d * 70.0)) * smoothstep(0.16, 0.02, up);
    return vec4(c, mix(0.5 + 0.5 * people * (1.0 - ice), 0.0, wet * (1.0 - ice)));
}

void main()
{
    vec3 d = FromMap(at);
#ifdef RELIEF
#ifdef GAS
    Pixel = vec4(d * 0.5 + 0.5, 0);
#else
    vec3 side = normalize(cross(d, abs(d.y) < 0.9 ? vec3(0, 1, 0) : vec3(1, 0, 0)));
    vec3 up = cross(side, d);
    const float step = 0.004;
    float h = max(Height(d), _Sea);
    float a = max(Height(normalize(d + side * step)), _Sea) - h;
    float b = max(Height(normalize(d + up * step)), _Sea) - h;
    vec3 n = normalize(d - (side * a + up * b) / step * 0.085);
    Pixel = vec4(n * 0.5 + 0.5, CloudCover(d));
#endif
#elif defined(GAS)
    Pixel = vec4(Bands(d), 0.5);
#else
    Pixel = Ground(d);
#endif
}
#endif
