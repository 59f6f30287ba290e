// A picture without its colours. The graphic's own colour says how much of red, green and blue counts as light.
#pragma use interface

#ifdef FRAGMENT
void main()
{
    vec4 texel = texture(_MainTex, uv);
    float shown = texel.a * color.a;
    Pixel = vec4(vec3(dot(texel.rgb, color.rgb)) * shown, shown);
}
#endif
