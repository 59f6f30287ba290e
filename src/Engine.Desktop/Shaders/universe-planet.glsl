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
    float people = smoothstep(0.55, 0.95, ground.a) * smoothstep(0.08, -0.12, height);
    sum += Light(_LightsColor) * people * _Population * 2.2;

    float edge = 1.0 - facing;
    float day = smoothstep(-0.35, 0.40, height);
    vec3 air = mix(Light(_AtmosphereInnerColor), Light(_AtmosphereOuterColor), edge);
    float haze = (0.05 + 0.95 * pow(edge, 1.5 + 4.0 * _AtmosphereInnerPower)) * _AtmosphereMultiplier * 0.42;
    Pixel = vec4(mix(sum, air * _SunColor * 1.1, clamp(haze * day, 0.0, 1.0)), 1);
}
#endif
