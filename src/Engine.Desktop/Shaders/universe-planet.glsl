// A planet as its system's map shows it: a painted surface in the light of its star, under air that glows at the edge.
#pragma name Hidden/Universe/CelestialBodies/Terrestrial
#pragma name Hidden/Universe/CelestialBodies/GasGiant
#pragma name Hidden/Universe/CelestialBodies/Moon
#pragma name Hidden/Universe/CelestialBodies/Moon_TwoPass
#pragma use cube
#pragma value _SunDirection 0.6 0.5 -0.6
#pragma value _SunColor 1 1 1
#pragma value _AtmosphereOuterColor 0.4 0.6 1
#pragma value _AtmosphereInnerColor 0.4 0.6 1
#pragma value _AtmosphereMultiplier 2
#pragma value _AtmosphereInnerPower 0.4
#pragma value _AmbientIntensity 0.75
#pragma value _LightsColor 1 0.8 0.4
#pragma value _WaterSpecularColor 1 1 1
#pragma value _WaterSpecularPow 9

varying vec3 place;
varying vec3 inside;
varying vec3 normal;

#ifdef VERTEX
void main()
{
    place = ToWorld(Position);
    inside = Position;
    normal = Turned(Position);
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform sampler2D _SurfaceTex;
uniform vec4 _SunDirection;
uniform vec4 _LightVectorModifier;    // lifts the light of a map, which is seen from above
uniform vec3 _SunColor;
uniform vec3 _AtmosphereOuterColor;
uniform vec3 _AtmosphereInnerColor;
uniform float _AtmosphereMultiplier;
uniform float _AtmosphereInnerPower;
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

void main()
{
    vec4 ground = textureLod(_SurfaceTex, OnMap(inside), 0.0);
    vec3 round = normalize(normal);
    vec3 view = normalize(Eye.xyz - place);
    vec3 sun = normalize(_SunDirection.xyz + _LightVectorModifier.xyz);
    float height = dot(round, sun);
    float facing = max(dot(round, view), 0.0);

    // Low light has a long way through the air, and loses its blue there.
    float lit = max(height, 0.0) * smoothstep(-0.02, 0.14, height);
    vec3 light = _SunColor * lit * mix(vec3(1.0, 0.50, 0.26), vec3(1.0), smoothstep(0.0, 0.30, height)) * 1.5;
    vec3 sum = Light(ground.rgb) * (light + Ambient.rgb * _AmbientIntensity);

    float wet = 1.0 - smoothstep(0.0, 0.45, ground.a);
    sum += wet * _WaterSpecularColor * _WaterSpecularMult * pow(max(dot(normalize(sun + view), round), 0.0), 8.0 + _WaterSpecularPow * 4.0) * light;
    float people = smoothstep(0.52, 0.85, ground.a) * (0.4 + 0.6 * _Population);
    float lamps = 2.4 * Lamps(inside, 130.0, people * 0.8) + 1.5 * Lamps(inside, 300.0, people * 1.6) + 0.05 * people * people;
    sum += Light(_LightsColor) * lamps * smoothstep(0.08, -0.12, height) * smoothstep(0.0, 0.1, _Population) * 2.2;

    float edge = 1.0 - facing;
    float day = smoothstep(-0.35, 0.40, height);
    vec3 air = mix(Light(_AtmosphereInnerColor), Light(_AtmosphereOuterColor), edge);
    float haze = (0.05 + 0.95 * pow(edge, 1.5 + 4.0 * _AtmosphereInnerPower)) * _AtmosphereMultiplier * 0.42;
    Pixel = vec4(mix(sum, air * _SunColor * 1.1, clamp(haze * day, 0.0, 1.0)), 1);
}
#endif
