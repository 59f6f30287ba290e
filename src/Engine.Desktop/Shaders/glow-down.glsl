// Halves a picture, and at the first step keeps only what is brighter than the screen can show.
#pragma use pass
#pragma value _Threshold 0

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec2 _Texel;
uniform float _Threshold;

void main()
{
    vec2 s = _Texel;
    vec3 sum = texture(_MainTex, uv + vec2(-s.x, -s.y)).rgb + texture(_MainTex, uv + vec2(s.x, -s.y)).rgb
        + texture(_MainTex, uv + vec2(-s.x, s.y)).rgb + texture(_MainTex, uv + vec2(s.x, s.y)).rgb;
    sum *= 0.25;
    float peak = max(sum.r, max(sum.g, sum.b));
    sum *= max(peak - _Threshold, 0.0) / max(peak, 0.0001);
    Pixel = vec4(min(sum, 24.0), 1);
}
#endif
