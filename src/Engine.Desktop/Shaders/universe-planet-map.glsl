// Paints the surface of a planet with land and seas, once, with the shadows of its mountains in the light of its star. FINE is for one that is seen
// from near by. Alpha: 0 for open water, a half for land, above it for cities.
#pragma name Hidden/Universe/CelestialBodies/TerrestrialSurfaceGen
#pragma use noise
#pragma use cube
#pragma value _IceCover 1
#pragma value _Axis 0 1 0
#pragma use pass
#pragma value _TintColor 1 1 1 1
#pragma value _MultiplierTex_ST 1 1 0 0

#ifdef FRAGMENT
uniform vec4 _MultiplierTex_ST;
uniform float _Invert;
uniform float _MaskRotation;
uniform float _HeightTile;
uniform vec3 _TintColor;
uniform vec3 _DeepWaterColor;
uniform vec3 _ShallowWaterColor;
uniform vec3 _ShoreColor;
uniform float _ShoreFactor;
uniform float _ShoreThreshold;
uniform float _WaterDetailPow;
uniform float _WaterDetailMult;
uniform vec3 _VegetationColor;
uniform float _VegetationFactors;
uniform float _VegetationCoverage;
uniform vec3 _DesertColor;
uniform float _DesertFactors;
uniform float _DesertCoverage;
uniform vec3 _MountainColor;
uniform float _MountainFactors;
uniform float _MountainCoverage;
uniform float _IceCover;
uniform vec3 _LocalSun;

#ifdef FINE
const int More = 4;         // octaves, down to a pixel of the station's view
#else
const int More = 0;
#endif

// The seas take what lies below the shore.
float Sea() { return 0.30 + 0.30 * _ShoreThreshold; }

vec3 Place(vec3 d)
{
    float s = sin(_MaskRotation), c = cos(_MaskRotation);
    d.xz = mat2(c, s, -s, c) * d.xz;
    // Turned out of the grid below the noise, or coasts would run straight along it.
    return Twist * d * 0.5 * (0.9 + 0.5 * _MultiplierTex_ST.x) + vec3(_MultiplierTex_ST.zw * 7.0, 21.0);
}

float Height(vec3 d)
{
    vec3 p = Place(d);
    vec3 bend = vec3(Noise(p * 1.3 + 5.0), Noise(p * 1.3 + 9.0), Noise(p * 1.3 + 13.0)) - 0.5;
    float land = Cloudy(p + bend * 0.9, 6 + More);
    land = mix(land, 0.96 - land, _Invert);
    float hills = Ridged(p * (1.1 + _HeightTile * 0.3) + bend * 0.6, 5 + More);
    return land + (hills - 0.45) * 0.10 * (1.0 + _MountainFactors) * smoothstep(Sea() - 0.06, Sea() + 0.12, land);
}

float Part(float noise, float coverage, float factor) { return smoothstep(1.0 - coverage, 1.0 - coverage + 0.5 / (1.0 + factor), noise); }

void main()
{
    vec3 d = FromPole(FromMap(at));

    float sea = Sea();
    float h = Height(d);
    // A coast is at least as wide as a pixel of the map, or it would be stairs where that is coarse. The limit is for the edges where two sides of the map meet.
    float coast = clamp(fwidth(h) * 1.5, 0.003, 0.03);
    float wet = smoothstep(sea + coast, sea - coast, h);
    float depth = clamp(pow(clamp((sea - h) * 8.0, 0.0, 1.0), _WaterDetailPow) * (0.6 + 0.4 * _WaterDetailMult), 0.0, 1.0);
    vec3 water = mix(_ShallowWaterColor, _DeepWaterColor, depth);
    water = mix(_ShoreColor, water, smoothstep(-max(0.012, coast), max(0.004 + 0.03 * _ShoreFactor, coast), sea - h));

    vec3 rain = Twist * d * 1.3 + (vec3(Noise(d * 4.0 + 6.0), Noise(d * 4.0 + 16.0), Noise(d * 4.0 + 26.0)) - 0.5) * 0.9;
    float grown = Cloudy(rain + 3.0, 4 + More) + 0.16 - abs(abs(d.y) - 0.32) * 0.4;
    float up = (h - sea) * 5.0;
    vec3 land = mix(_MountainColor * 0.75, _DesertColor, Part(0.25 + grown * 0.9, _DesertCoverage, _DesertFactors));
    land = mix(land, _VegetationColor, Part(1.28 - grown * 0.9 - up * 0.3, _VegetationCoverage, _VegetationFactors));
    land = mix(land, _MountainColor, Part(up, _MountainCoverage, _MountainFactors));
    // Forests with clearings, and what is too small to have a name.
    float patch = smoothstep(0.38, 0.62, Cloudy(d * 7.0 + 40.0, 3 + More));
    land = mix(land * 0.72, mix(land, _DesertColor, 0.16) * 0.94, patch);
    land *= 0.72 + 0.50 * smoothstep(0.32, 0.68, Cloudy(d * 30.0, 2 + More));
    land = mix(land, vec3(0.88, 0.92, 0.96), smoothstep(1.15, 1.50, up) * smoothstep(0.86, 1.0, _IceCover));
    vec3 color = mix(land, water, wet);

    // The slopes towards the star: those of mountains, and of the hills on them.
    vec3 sun = FromPole(_LocalSun);
    float low = max(h, sea);
    float rise = (max(Height(normalize(d + sun * 0.02)), sea) - low) * 14.0;
#ifdef FINE
    rise = rise * 0.7 + (max(Height(normalize(d + sun * 0.003)), sea) - low) * 90.0;
#endif
    color *= clamp(1.0 - rise, 0.30, 1.55);

    float cold = abs(d.y) + (Cloudy(d * 5.0, 3 + More) - 0.5) * 0.3 + max(up, 0.0) * 0.08;
    float ice = smoothstep(0.80, 0.86, cold + _IceCover - 1.0);
    color = mix(color, vec3(0.88, 0.92, 0.96) * clamp(1.0 - rise * 0.4, 0.6, 1.1), ice) * _TintColor;

    float people = smoothstep(0.46, 0.70, Noise(d * 7.0 + 2.0)) * smoothstep(0.40, 0.74, Noise(d * 34.0)) * smoothstep(0.35, 0.02, up);
#ifdef FINE
    // Towns along the roads between them, the most of them by the sea.
    float road = 1.0 - abs(Noise(d * 21.0 + 3.0) * 2.0 - 1.0), lane = 1.0 - abs(Noise(d * 47.0 + 8.0) * 2.0 - 1.0);
    float settled = smoothstep(0.40, 0.62, Noise(d * 5.0 + 2.0)) * smoothstep(0.9, 0.05, up);
    people = settled * (smoothstep(0.90, 0.99, road) * 0.55 + smoothstep(0.86, 0.99, lane) * 0.35) + people * 0.35 * smoothstep(0.45, 0.65, Noise(d * 90.0));
    people = min(people, 1.0);
#endif
    Pixel = vec4(color, mix(0.5 + 0.5 * people * (1.0 - ice), 0.0, wet * (1.0 - ice)));
}
#endif
