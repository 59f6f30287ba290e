// A picture of the interface under x-rays: its light and dark, in one colour, with bright edges.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma use rays

varying vec4 color;
varying vec2 uv;

#ifdef VERTEX
void main()
{
    color = Color;
    uv = Uv.xy;
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
    gl_Position.x += Tremble() * 0.5;
}
#else
uniform sampler2D _MainTex;

void main()
{
    vec4 texel = texture(_MainTex, uv) * color;
    float bright = dot(texel.rgb, vec3(0.30, 0.59, 0.11));
    float edge = clamp(length(vec2(dFdx(bright), dFdy(bright))) * 5.0 + length(vec2(dFdx(texel.a), dFdy(texel.a))) * 2.0, 0.0, 1.0);
    vec3 seen = _BaseColor.rgb * (0.35 + 1.1 * (1.0 - bright)) + _RimColor.rgb * pow(edge, 1.0 / max(_FresnelPower, 0.1));
    Pixel = vec4(seen * mix(vec3(1), _ScanlineColor.rgb, 0.4) * Scanline() * texel.a, texel.a * mix(0.4, 1.0, _PremultiplyFactor));
}
#endif
