// Strips that lie on a map and never get thinner than a few pixels. Uv.x runs along, Uv.y across, Uv1.xyz points from the middle to
// this corner. With _Dash they are broken into pieces of that length, which move at _Pace. From far they keep _Far of their light.
#pragma queue 2700
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Pixels 1.2
#pragma value _Dash 0
#pragma value _Pace 0
#pragma value _Far 1

varying vec4 color;
varying vec2 uv;

#ifdef VERTEX
uniform float _Pixels;
uniform float _Far;
uniform float _ZoomScale;

void main()
{
    color = vec4(Light(Color.rgb), Color.a) * Tint;
    uv = Uv.xy;
    vec3 place = ToWorld(Position);
    vec3 out_ = Turned(Uv1.xyz);
    vec4 a = ViewProjection * vec4(place, 1);
    vec4 b = ViewProjection * vec4(place + out_, 1);
    // How many pixels the half width has on the screen now.
    float seen = length((b.xy / b.w - a.xy / a.w) * Screen.xy * 0.5);
    gl_Position = ViewProjection * vec4(place + out_ * max(_Pixels / max(seen, 0.0001) - 1.0, 0.0), 1);
    // What is drawn wider than it is shines less.
    color.a *= clamp(seen / _Pixels, 0.35, 1.0) * mix(1.0, _Far, smoothstep(0.15, 0.6, _ZoomScale));
}
#else
uniform float _Dash;
uniform float _Pace;

void main()
{
    float near = 1.0 - abs(uv.y * 2.0 - 1.0);
    float strength = near * near * 0.5 + smoothstep(0.3, 0.8, near) * 0.7;
    if (_Dash > 0.0)
    {
        float at = fract(uv.x / _Dash - Time.x * _Pace);
        strength *= smoothstep(0.0, 0.12, at) * (1.0 - smoothstep(0.48, 0.6, at));
    }
    Pixel = vec4(color.rgb * color.a * strength, 1);
}
#endif
