// The air of a planet beyond its edge, on a square that always faces the camera. It is brightest towards the star.
#pragma name Hidden/Universe/Glow
#pragma queue 3000
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Color 0.4 0.6 1 1
#pragma value _Size 1.28
#pragma value _SunDirection 0.6 0.5 -0.6

varying vec2 corner;
varying vec2 sunward;
varying vec3 light;

#ifdef VERTEX
uniform float _Size;
uniform vec4 _SunDirection;

void main()
{
    corner = Position.xy * _Size;
    vec3 middle = vec3(PlaceX.w, PlaceY.w, PlaceZ.w);
    // Faces the eye, not the screen: towards the screen's edge a ball is seen as an egg.
    vec3 ahead = Eye.xyz - middle;
    float size = length(PlaceX.xyz), near = size / length(ahead);
    // From near by one sees less than half of a ball, and its edge covers more than its middle does.
    size *= inversesqrt(max(1.0 - near * near, 0.05));
    ahead = normalize(ahead);
    vec3 right = normalize(cross(vec3(View[0].y, View[1].y, View[2].y), ahead));
    vec3 up = cross(ahead, right);
    sunward = vec2(dot(_SunDirection.xyz, right), dot(_SunDirection.xyz, up));
    light = Tint.rgb;
    gl_Position = ViewProjection * vec4(middle + (right * corner.x + up * corner.y) * size, 1);
}
#else
uniform float _Size;

void main()
{
    float far = length(corner);
    float above = (far - 1.0) / (_Size - 1.0);
    float thin = clamp(1.0 - above, 0.0, 1.0);
    float day = smoothstep(-0.45, 0.75, dot(corner / far, sunward));
    Pixel = vec4(light * thin * thin * thin * smoothstep(-0.12, 0.0, above) * day * 0.75, 1);
}
#endif
