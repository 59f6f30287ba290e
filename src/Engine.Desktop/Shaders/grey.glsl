// A picture without its colours. The graphic's own colour says how much of red, green and blue counts as light.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None

varying vec4 color;
varying vec2 place;

#ifdef VERTEX
void main()
{
    color = Color;
    place = Uv.xy;
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
}
#else
uniform sampler2D _MainTex;

void main()
{
    vec4 texel = texture(_MainTex, place);
    float shown = texel.a * color.a;
    Pixel = vec4(vec3(dot(texel.rgb, color.rgb)) * shown, shown);
}
#endif
