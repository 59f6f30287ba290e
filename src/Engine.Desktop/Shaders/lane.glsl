// Strips that lie on a map and never get thinner than a few pixels, nor broader than _Most. Uv.x runs along, up to Uv.z, and Uv.y across; Uv1.xyz points
// from the middle to this corner. With _Dash they are broken into pieces of that length, which move at _Pace, and _Between is the light between them.
// From far they keep _Far of their light, and from near they fade where less than _Clear is left to one of their ends.
#pragma queue 2700
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Pixels 1.2
#pragma value _Most 2.4
#pragma value _Dash 0
#pragma value _Pace 0
#pragma value _Between 0
#pragma value _Far 1
#pragma value _Clear 0

varying vec4 color;
varying vec3 uv;
varying float clear;

#ifdef VERTEX
uniform float _Pixels;
uniform float _Most;
uniform float _Far;
uniform float _Clear;
uniform float _ZoomScale;

void main()
{
    color = vec4(Light(Color.rgb), Color.a) * Tint;
    uv = Uv.xyz;
    clear = _Clear * smoothstep(0.11, 0.03, _ZoomScale);
    vec3 place = ToWorld(Position);
    vec3 out_ = Turned(Uv1.xyz);
    vec4 middle = ViewProjection * vec4(place - out_, 1);
    // Half of the width in pixels, times the distance. Behind the camera the distance is negative, so that a line which begins there stays straight.
    float seen = max(length((ViewProjection * vec4(out_, 0)).xy * Screen.xy * 0.5), 0.0001);
    float scale = min(max(1.0, _Pixels * middle.w / seen), _Most * middle.w / seen);
    gl_Position = ViewProjection * vec4(place + out_ * (scale - 1.0), 1);
    // What is drawn wider than it is shines less.
    color.a *= clamp(seen / (_Pixels * max(middle.w, 0.0001)), 0.35, 1.0) * mix(1.0, _Far, smoothstep(0.15, 0.6, _ZoomScale));
}
#else
uniform float _Dash;
uniform float _Pace;
uniform float _Between;

void main()
{
    float near = 1.0 - abs(uv.y * 2.0 - 1.0);
    float strength = near * near * 0.5 + smoothstep(0.3, 0.8, near) * 0.7;
    if (clear > 0.0)
        strength *= smoothstep(0.5, 1.0, min(uv.x, uv.z - uv.x) / clear);
    if (_Dash > 0.0)
    {
        float at = fract(uv.x / _Dash - Time.x * _Pace);
        strength *= mix(_Between, 1.0, smoothstep(0.0, 0.12, at) * (1.0 - smoothstep(0.48, 0.6, at)));
    }
    Pixel = vec4(color.rgb * color.a * strength, 1);
}
#endif
