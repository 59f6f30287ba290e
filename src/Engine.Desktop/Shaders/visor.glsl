// A picture as through an instrument: clear where the mask is white, in the instrument's own colour where it is black. Blue in the mask are its
// marks, which shine.
#pragma use pass
#pragma value _Color 0.16 0.42 0.50 1

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform sampler2D _Mask;
uniform vec4 _Color;

void main()
{
    // The mask keeps its shape in a picture of any.
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec4 mask = texture(_Mask, (uv - 0.5) * size / min(size.x, size.y) + 0.5);
    vec3 seen = texture(_MainTex, uv).rgb;
    float grey = dot(seen, vec3(0.30, 0.59, 0.11));
    float line = 0.8 + 0.2 * sin(uv.y * size.y * 1.6);
    vec3 outside = Light(_Color.rgb) * (0.06 + grey * 1.2) * line;
    Pixel = vec4(mix(outside, seen, mask.r) + Light(_Color.rgb) * max(mask.b - mask.r, 0.0) * 2.4, 1);
}
#endif
