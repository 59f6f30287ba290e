// Adds the three smallest pictures of the glow, which stand side by side, to the next larger one.
#pragma blend Additive
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec4 _Sizes;    // of the first and the second picture

// Four samples between the pixels spread the light as far as if it had grown step by step.
vec3 Spread(float left, vec2 size, float far)
{
    vec2 whole = 1.0 / vec2(textureSize(_MainTex, 0)), corner = vec2(left, 0);
    vec2 low = (corner + clamp(uv * size - far, vec2(0.5), size - 0.5)) * whole;
    vec2 high = (corner + clamp(uv * size + far, vec2(0.5), size - 0.5)) * whole;
    return textureLod(_MainTex, low, 0.0).rgb + textureLod(_MainTex, high, 0.0).rgb
        + textureLod(_MainTex, vec2(low.x, high.y), 0.0).rgb + textureLod(_MainTex, vec2(high.x, low.y), 0.0).rgb;
}

void main()
{
    vec3 sum = Spread(0.0, _Sizes.xy, 0.7071) + Spread(_Sizes.x, _Sizes.zw, 0.816)
        + Spread(_Sizes.x + _Sizes.z, max(floor(_Sizes.zw * 0.5), 1.0), 0.84);
    Pixel = vec4(sum * 0.25, 1);
}
#endif
