// Rocks that tumble, each around its own middle. Uv: that middle, and how fast.
#pragma name Hidden/Universe/Rock
#pragma value _Color 0.46 0.42 0.38
#pragma value _SunDirection 0.6 0.5 -0.6
#pragma value _SunColor 1 1 1

varying vec3 place;
varying vec3 color;

#ifdef VERTEX
void main()
{
    float turn = Time.x * Uv.w + Uv.x * 9.0;
    float s = sin(turn), c = cos(turn);
    vec3 own = vec3(c * Position.x + s * Position.z, Position.y, c * Position.z - s * Position.x);
    own = vec3(own.x, c * own.y - s * own.z * 0.3, own.z + s * own.y * 0.3);
    place = ToWorld(own + Uv.xyz);
    color = Color.rgb * Tint.rgb;
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform vec4 _SunDirection;
uniform vec3 _SunColor;
uniform vec4 _LightVectorModifier;

void main()
{
    // One normal a face: that is how broken stone looks.
    vec3 normal = normalize(cross(dFdx(place), dFdy(place)));
    normal *= sign(dot(normal, Eye.xyz - place));
    vec3 sun = normalize(_SunDirection.xyz + _LightVectorModifier.xyz);
    float lit = max(dot(normal, sun), 0.0);
    Pixel = vec4(color * (_SunColor * lit * 1.7 + Ambient.rgb * 1.2), 1);
}
#endif
