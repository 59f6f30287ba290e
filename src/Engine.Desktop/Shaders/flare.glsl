// The light of jets and lamps around a hull; see HullGlow.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _scriptbrightness 1
#pragma value _Thrust 1
#pragma use clear-view

varying vec3 light;
varying vec3 spot;

#ifdef VERTEX
uniform float _scriptbrightness;
// How hard the engines burn: 0 for none, 1 for a ship on its way. The alpha of _Color says the same of one among many ships.
uniform float _Thrust;
uniform float _ShipLightMode;      // as in "ship"
#ifdef SHIP_CLOAKING
uniform float _OneMinusEmissive;
#endif
#ifdef SHIP_TORN
uniform vec2 _Tear;     // as in "hull"
uniform vec4 _Out;      // a ball in which no engine burns any more
#endif

void main()
{
    vec3 at = ToWorld(Position);
    vec3 view = normalize(Eye.xyz - at);
    vec3 way = Turned(Normal);
    float size = length(PlaceX.xyz) * Uv.z;
    float isFlame = step(1e-8, dot(way, way));
    light = Light(Color.rgb) * _scriptbrightness;
    if (isFlame > 0.0)
    {
        // Seen from behind it would be a thin line.
        vec3 ahead = normalize(way);
        light *= 1.0 - pow(abs(dot(ahead, view)), 3.0);
        float thrust = _Thrust * Tint.a;
        // Ships are small on the map of a system.
        light *= _ShipLightMode > 1.5 ? 2.0 : 1.0;
        float breath = 0.94 + 0.06 * sin(Time.x * 9.0 + PlaceX.w * 7.0);
        light *= min(thrust * 1.6, 1.0 + (thrust - 0.625) * 0.4);
        at += way * (Uv.y * 0.5 + 0.5) * breath * thrust + normalize(cross(ahead, view)) * Uv.x * size * min(0.7 + 0.3 * thrust, 1.4);
    }
    else
    {
        light *= Uv.w > 0.0 ? exp(-8.0 * fract(Time.x * 0.45 + PlaceX.w * 0.37 + PlaceZ.w * 0.21)) : 1.0;
        at += (vec3(View[0].x, View[1].x, View[2].x) * Uv.x + vec3(View[0].y, View[1].y, View[2].y) * Uv.y + view * 0.6) * size;
    }

#ifdef SHIP_CLOAKING
    light *= 1.0 - _OneMinusEmissive;
#endif
#ifdef SHIP_TORN
    light *= step(Position.x * _Tear.x, _Tear.y) * step(_Out.w, distance(Position, _Out.xyz));
#endif
#ifdef ENABLE_SHIP_ALPHA
    light *= 1.0 - GivenWay();
#endif
    spot = vec3(Uv.xy, isFlame);
    gl_Position = ViewProjection * vec4(at, 1);
}
#else
void main()
{
    float round = max(1.0 - dot(spot.xy, spot.xy), 0.0);
    float along = spot.y * 0.5 + 0.5;
    float thin = max(1.0 - abs(spot.x) / (1.0 - 0.75 * along), 0.0);
    float flame = thin * thin * (1.0 - along) * (1.0 - along) * (1.6 + 0.5 * sin(along * 34.0) * (1.0 - along));
    Pixel = vec4(light * mix(round * round * round * 0.45, flame, spot.z), 1);
}
#endif
