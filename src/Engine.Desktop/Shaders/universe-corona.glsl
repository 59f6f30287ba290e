// The light around a sun, on a square that always faces the camera: a soft glow, and rays that waver.
#pragma name Hidden/Universe/Corona
#pragma queue 3000
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _TintColor 1 0.7 0.4
#pragma value _Color2 1 0.4 0.2
#pragma value _Size 3.2

varying vec2 corner;

#ifdef VERTEX
uniform float _Size;

void main()
{
    corner = Position.xy;
    float size = length(PlaceX.xyz) * _Size;
    vec3 middle = vec3(PlaceX.w, PlaceY.w, PlaceZ.w);
    // Faces the eye, not the screen: towards the screen's edge a ball is seen as an egg.
    vec3 ahead = normalize(Eye.xyz - middle);
    vec3 right = normalize(cross(vec3(View[0].y, View[1].y, View[2].y), ahead));
    vec3 up = cross(ahead, right);
    gl_Position = ViewProjection * vec4(middle + (right * corner.x + up * corner.y) * size, 1);
}
#else
uniform vec3 _TintColor;
uniform vec3 _Color2;
uniform float _Size;

void main()
{
    float far = length(corner);
    float above = far * _Size - 1.0;
    float end = max(1.0 - far, 0.0);
    float turn = atan(corner.y, corner.x);
    float rays = sin(turn * 5.0 + sin(turn * 2.0 + Time.x * 0.07) * 2.3) + 0.6 * sin(turn * 13.0 - Time.x * 0.11 + sin(turn * 3.0) * 1.7) + 0.35 * sin(turn * 31.0 + Time.x * 0.13);
    float reach = 2.9 - 0.55 * rays;
    float glow = exp(-max(above, 0.0) * reach) * 0.95 + 0.10 * end * exp(-above * 0.9);
    vec3 color = mix(Light(_TintColor), Light(_Color2), clamp(above * 0.9, 0.0, 1.0));
    Pixel = vec4(color * glow * end * end * smoothstep(-0.25, 0.0, above) * 1.25, 1);
}
#endif
