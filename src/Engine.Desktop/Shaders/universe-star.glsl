// A sun: grains and spots of three heats that boil slowly, darker at the edge.
#pragma name Hidden/Universe/CelestialBodies/Star
#pragma use noise
#pragma value _SunCoolZoneColor 1 0.4 0.1
#pragma value _SunWarmZoneColor 1 0.7 0.3
#pragma value _SunHotZoneColor 1 0.95 0.8
#pragma value _SunIntensity 20
#pragma value _SunWarmZonePower 2
#pragma value _SunWarmZoneIntensity 20
#pragma value _SunHotZonePower 2
#pragma value _SunHotZoneIntensity 20
#pragma value _DetailMap_ST 1 1 0 0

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
uniform vec3 _SunCoolZoneColor;
uniform vec3 _SunWarmZoneColor;
uniform vec3 _SunHotZoneColor;
uniform float _SunIntensity;
uniform float _SunWarmZonePower;
uniform float _SunWarmZoneIntensity;
uniform float _SunHotZonePower;
uniform float _SunHotZoneIntensity;
uniform vec4 _DetailMap_ST;

void main()
{
    vec3 d = normalize(inside) * (1.6 + 0.7 * _DetailMap_ST.x);
    float drift = Time.x * 0.02;
    float broad = Noise(d + drift);
    float grain = Noise(d * 3.1 + broad * 1.5 - drift * 2.0) * 0.65 + Noise(d * 8.3 + drift * 5.0) * 0.35;
    float warm = clamp(pow(grain, _SunWarmZonePower) * _SunWarmZoneIntensity * 0.16, 0.0, 1.0);
    float hot = clamp(pow(broad * grain * 2.0, _SunHotZonePower) * _SunHotZoneIntensity * 0.10, 0.0, 1.0);
    vec3 heat = mix(mix(Light(_SunCoolZoneColor) * 0.55, Light(_SunWarmZoneColor), warm), Light(_SunHotZoneColor), hot);

    float facing = max(dot(normalize(normal), normalize(Eye.xyz - place)), 0.0);
    float edge = 0.35 + 0.65 * sqrt(facing);
    vec3 rim = Light(_SunWarmZoneColor) * pow(1.0 - facing, 3.0) * 0.9;
    Pixel = vec4((heat * edge + rim) * (0.5 + _SunIntensity * 0.022), 1);
}
#endif
