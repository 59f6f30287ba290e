// A line in which something flows: two pictures over each other, which _MainTex_ST and _AltTex_ST repeat and move along it.
#pragma queue 3100
#pragma blend Additive
#pragma use particle
#pragma use noise
#pragma value _MainTex_ST 1 1 0 0
#pragma value _AltTex_ST 1 1 0 0

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform sampler2D _AltTex;
uniform vec4 _MainTex_ST;
uniform vec4 _AltTex_ST;

void main()
{
    vec2 uv = corner * 0.5 + 0.5;
    vec2 one = uv * _MainTex_ST.xy - _MainTex_ST.zw;
    vec2 other = uv * _AltTex_ST.xy * vec2(1.7, 1) - _AltTex_ST.zw * 1.4;
    float near = 1.0 - abs(corner.y);
    float flow = Noise(vec3(one.x * 6.0, one.y * 3.0, 1.0)) * Noise(vec3(other.x * 9.0, other.y * 5.0, 7.0)) * 2.4;
    vec3 picture = Light(texture(_MainTex, fract(one)).rgb) * Light(texture(_AltTex, fract(other)).rgb);
    float thread = smoothstep(0.7, 1.0, near) * 0.8;
    Pixel = vec4(color.rgb * picture * (near * near * (0.25 + flow) + thread), color.a);
}
#endif
