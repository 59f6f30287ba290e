// A planet in the light of its star, under air that glows at the edge. Its surface is painted. PLANET_CLOUDS lays clouds over it that drift and throw shadows;
// with GIANT_FLOW it is all clouds, whose bands stream past each other.
#pragma name Hidden/Universe/CelestialBodies/Terrestrial
#pragma name Hidden/Universe/CelestialBodies/GasGiant
#pragma name Hidden/Universe/CelestialBodies/Moon
#pragma name Hidden/Universe/CelestialBodies/Moon_TwoPass
#pragma use cube
#pragma use ball
#pragma use daylight
#pragma value _AmbientIntensity 0.75
#pragma value _LightsColor 1 0.8 0.4
#pragma value _WaterSpecularColor 1 1 1
#pragma value _WaterSpecularPow 9

#ifdef FRAGMENT
#ifdef PLANET_CLOUDS
uniform sampler2D _CloudsTex;
uniform vec3 _CloudsColor;
uniform vec3 _LocalSun;
uniform float _CloudsAnimation;
uniform float _CloudShadowsIntensity;
uniform float _CloudShadowsExtents;
#endif
#ifdef GIANT_FLOW
uniform float _DistortionStrength;
uniform float _DistortionSpeed;
uniform float _DistortionTiling;
uniform float _DistortionChannelSet;
#endif
uniform sampler2D _SurfaceTex;
uniform float _AmbientIntensity;
uniform vec3 _LightsColor;
uniform float _Population;
uniform vec3 _WaterSpecularColor;
uniform float _WaterSpecularMult;
uniform float _WaterSpecularPow;

// Lights in a grid of that many cells, each at a place of its own. Those smaller than a pixel melt into an even glow.
float Lamps(vec3 d, float cells, float people)
{
    vec3 p = d * cells, cell = floor(p);
    vec4 dice = fract(sin(vec4(dot(cell, vec3(127.1, 311.7, 74.7)), dot(cell, vec3(269.5, 183.3, 246.1)), dot(cell, vec3(113.5, 271.9, 124.6)), dot(cell, vec3(91.7, 53.3, 197.1)))) * 43758.5453);
    float size = max(0.13, length(fwidth(p)) * 0.45);
    vec3 way = (fract(p) - 0.3 - 0.4 * dice.xyz) / size;
    return exp(-dot(way, way)) * step(dice.w, people) * 0.0169 / (size * size);
}

vec3 AroundAxis(vec3 d, float turn)
{
    float s = sin(turn), c = cos(turn);
    return d * c + cross(_Axis, d) * s + _Axis * dot(_Axis, d) * (1.0 - c);
}

#ifdef GIANT_FLOW
// Each band streams its own way. Before it has gone so far that its picture is torn, another that began later takes its place.
vec4 Ground()
{
    float height = dot(inside, _Axis);
    float stream = sin(height * (6.0 + 2.0 * _DistortionTiling) + _DistortionChannelSet * 2.0) * _DistortionStrength * 9.0;
    float turn = Time.x * _DistortionSpeed * 0.03, first = fract(turn), second = fract(turn + 0.5);
    vec3 eddy = sin(inside.zxy * _DistortionTiling * 2.0 + vec3(0.0, turn * 9.0, turn * 7.0)) * _DistortionStrength * 0.35;
    vec4 a = textureLod(_SurfaceTex, OnMap(AroundAxis(inside + eddy, stream * (first - 0.5))), 0.0);
    vec4 b = textureLod(_SurfaceTex, OnMap(AroundAxis(inside + eddy, stream * (second - 0.5))), 0.0);
    return mix(a, b, abs(first * 2.0 - 1.0));
}
#else
vec4 Ground() { return textureLod(_SurfaceTex, OnMap(inside), 0.0); }
#endif

void main()
{
    vec4 ground = Ground();
    vec3 round = normalize(normal);
    vec3 view = normalize(Eye.xyz - place);
    vec3 sun = WayToSun();
    float height = dot(round, sun);
    float facing = max(dot(round, view), 0.0);

    vec3 light = Daylight(height);
#ifdef PLANET_CLOUDS
    float drift = Time.x * _CloudsAnimation * 0.003;
    vec3 above = AroundAxis(inside, drift);
    float cloud = textureLod(_CloudsTex, OnMap(above), 0.0).r;
    float shadow = textureLod(_CloudsTex, OnMap(above + AroundAxis(_LocalSun, drift) * _CloudShadowsExtents * 2.5), 0.0).r;
    ground.rgb *= 1.0 - 0.55 * shadow * _CloudShadowsIntensity;
#endif
    vec3 sum = Light(ground.rgb) * (light + Ambient.rgb * _AmbientIntensity);

    float wet = 1.0 - smoothstep(0.0, 0.45, ground.a);
    sum += wet * _WaterSpecularColor * _WaterSpecularMult * pow(max(dot(normalize(sun + view), round), 0.0), 8.0 + _WaterSpecularPow * 4.0) * light;
    float people = smoothstep(0.52, 0.85, ground.a) * (0.4 + 0.6 * _Population);
    float lamps = 2.4 * Lamps(inside, 130.0, people * 0.8) + 1.5 * Lamps(inside, 300.0, people * 1.6) + 0.05 * people * people;
    sum += Light(_LightsColor) * lamps * smoothstep(0.08, -0.12, height) * smoothstep(0.0, 0.1, _Population) * 2.2;

#ifdef PLANET_CLOUDS
    sum = mix(sum, Light(_CloudsColor) * (light + Ambient.rgb * _AmbientIntensity), cloud * 0.94);
#endif
    Pixel = vec4(UnderAir(sum, height, facing), 1);
}
#endif
