// Adds a smaller picture of the glow to the next larger one.
#pragma blend Additive
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec2 _Texel;

void main()
{
    vec2 s = _Texel;
    vec3 sum = texture(_MainTex, uv).rgb * 4.0;
    sum += (texture(_MainTex, uv + vec2(s.x, 0)).rgb + texture(_MainTex, uv - vec2(s.x, 0)).rgb
        + texture(_MainTex, uv + vec2(0, s.y)).rgb + texture(_MainTex, uv - vec2(0, s.y)).rgb) * 2.0;
    sum += texture(_MainTex, uv + s).rgb + texture(_MainTex, uv - s).rgb
        + texture(_MainTex, uv + vec2(s.x, -s.y)).rgb + texture(_MainTex, uv + vec2(-s.x, s.y)).rgb;
    Pixel = vec4(sum / 16.0, 1);
}
#endif
