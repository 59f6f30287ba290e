// A planet whose maps were drawn by hand: ground, the lights of its cities, and clouds. Maps reach once around, with the poles above and below.
#pragma name Hidden/Universe/CelestialBodies/Actual
#pragma use ball
#pragma use daylight
#pragma value _AmbientIntensity 0.75
#pragma value _LightsColor 1 0.8 0.4
#pragma value _CloudsThreshold 0.5

#ifdef FRAGMENT
uniform sampler2D _SurfaceTex;
uniform sampler2D _LightsTex;
uniform sampler2D _CloudsMap;
uniform float _AmbientIntensity;
uniform vec3 _LightsColor;
uniform float _CloudsThreshold;
uniform float _CloudsAnimation;
uniform float _CloudShadowsIntensity;
uniform float _CloudShadowsExtents;
uniform vec3 _LocalSun;

#ifdef PLANET_CLOUDS
float CloudsAt(vec2 at) { return smoothstep(_CloudsThreshold, _CloudsThreshold + 0.22, textureLod(_CloudsMap, vec2(fract(at.x), at.y), 0.0).r); }
#endif

// The axis leans towards the map's camera, so that more than a pole is seen.
vec2 OnDrawing(vec3 d)
{
    vec3 axis = normalize(vec3(0.22, 0.72, 0.66)), side = normalize(cross(axis, vec3(0, 0, 1)));
    return vec2(atan(dot(d, cross(side, axis)), dot(d, side)) / 6.2831853 + 0.5, 0.5 + asin(clamp(dot(d, axis), -1.0, 1.0)) / 3.1415927);
}

void main()
{
    vec2 at = OnDrawing(normalize(inside));
    vec3 round = normalize(normal);
    float height = dot(round, WayToSun());

    vec3 light = Daylight(height);
    vec3 ground = Light(textureLod(_SurfaceTex, at, 0.0).rgb);
#ifdef PLANET_CLOUDS
    // They drift, and their shadows lie a little further from the star.
    vec2 drift = vec2(Time.x * _CloudsAnimation * 0.0005, 0);
    ground *= 1.0 - 0.55 * _CloudShadowsIntensity * CloudsAt(OnDrawing(normalize(inside + _LocalSun * _CloudShadowsExtents * 2.5)) + drift);
#endif
    vec3 sum = ground * (light + Ambient.rgb * _AmbientIntensity);
#ifdef PLANET_LIGHTS
    sum += Light(textureLod(_LightsTex, at, 0.0).rgb) * Light(_LightsColor) * (0.22 + 2.6 * smoothstep(0.16, -0.10, height));
#endif
#ifdef PLANET_CLOUDS
    sum = mix(sum, light * 0.85 + Ambient.rgb * 0.4, CloudsAt(at + drift) * 0.8);
#endif

    Pixel = vec4(UnderAir(sum, height, max(dot(round, normalize(Eye.xyz - place)), 0.0)), 1);
}
#endif
