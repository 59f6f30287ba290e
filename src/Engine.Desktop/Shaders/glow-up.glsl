// Adds a smaller picture of the glow to the next larger one.
#pragma blend Additive
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec2 _Texel;

void main()
{
    // Four samples between the pixels spread the light as far as the nine pixels around would.
    vec2 s = _Texel * 0.7071;
    vec3 sum = texture(_MainTex, uv + s).rgb + texture(_MainTex, uv - s).rgb
        + texture(_MainTex, uv + vec2(s.x, -s.y)).rgb + texture(_MainTex, uv + vec2(-s.x, s.y)).rgb;
    Pixel = vec4(sum * 0.25, 1);
}
#endif
