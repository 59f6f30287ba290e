// A sun: fine grains, bright threads and a few dark spots that boil slowly, darker at the edge.
#pragma name Hidden/Universe/CelestialBodies/Star
#pragma use noise
#pragma use ball
#pragma value _SunCoolZoneColor 1 0.4 0.1
#pragma value _SunWarmZoneColor 1 0.7 0.3
#pragma value _SunHotZoneColor 1 0.95 0.8
#pragma value _SunIntensity 20
#pragma value _SunWarmZonePower 2
#pragma value _SunWarmZoneIntensity 20
#pragma value _SunHotZonePower 2
#pragma value _SunHotZoneIntensity 20
#pragma value _DetailMap_ST 1 1 0 0

#ifdef FRAGMENT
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
    vec3 d = normalize(inside);
    float cells = 4.0 + 1.5 * _DetailMap_ST.x;
    float drift = Time.x * 0.02;
    float broad = Noise(d * 1.7 + drift);
    float net = Noise(d * cells + broad * 1.3 - drift * 3.0);
    float grain = Noise(d * cells * 2.7 + net + drift * 8.0);
    float threads = 1.0 - abs(net * 2.0 - 1.0);
    float spots = smoothstep(0.30, 0.20, broad) * smoothstep(0.55, 0.35, net);
    float heat = 0.52 + 0.5 * (broad - 0.5) + 0.45 * (grain - 0.5) + 0.3 * (threads - 0.7) - 0.5 * spots;
    float warm = smoothstep(0.05, 0.62, pow(max(heat, 0.0), 0.5 + 0.25 * _SunWarmZonePower) * (0.8 + 0.012 * _SunWarmZoneIntensity));
    float hot = smoothstep(0.5, 1.25, pow(max(heat, 0.0), 0.5 + 0.25 * _SunHotZonePower) * (0.8 + 0.010 * _SunHotZoneIntensity));
    vec3 color = mix(mix(Light(_SunCoolZoneColor) * 0.6, Light(_SunWarmZoneColor), warm), Light(_SunHotZoneColor), hot * 0.8);

    // One looks less deep into it at the edge, where it is cooler.
    float facing = max(dot(normalize(normal), normalize(Eye.xyz - place)), 0.0);
    color = mix(Light(_SunCoolZoneColor) * 0.7, color, smoothstep(-0.1, 0.55, facing)) * (0.42 + 0.58 * pow(facing, 0.7));
    color += Light(_SunWarmZoneColor) * pow(1.0 - facing, 5.0) * 0.8;
    Pixel = vec4(color * (0.75 + _SunIntensity * 0.022), 1);
}
#endif
