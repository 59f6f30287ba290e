// A light that flares up and sinks back, as a warp drive's does. It lies on a plate that turns to the camera.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Color 0.45 0.80 1.0 1
#pragma value _Blink 0.5

varying vec2 at;

#ifdef VERTEX
void main()
{
    at = Position.xy;
    vec3 place = ToWorld(vec3(0)) + (vec3(View[0].x, View[1].x, View[2].x) * at.x + vec3(View[0].y, View[1].y, View[2].y) * at.y) * length(PlaceX.xyz);
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform vec4 _Color;
uniform float _Blink;

void main()
{
    float near = max(1.0 - dot(at, at), 0.0);
    float streak = exp(-abs(at.y) * 46.0) * max(1.0 - abs(at.x), 0.0);
    Pixel = vec4(Light(_Color.rgb) * (pow(near, 7.0) * 0.7 + pow(near, 40.0) * 2.0 + streak * streak) * (0.1 + _Blink * 1.2), 1);
}
#endif
