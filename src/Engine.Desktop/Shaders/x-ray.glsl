// A model under x-rays: one sees through it, and its edges shine.
#pragma queue 3100
#pragma blend Premultiplied
#pragma depth test
#pragma cull None
#pragma use rays

varying float edge;

#ifdef VERTEX
void main()
{
    vec3 place = ToWorld(Position);
    edge = 1.0 - abs(dot(normalize(Turned(Normal)), normalize(Eye.xyz - place)));
    gl_Position = ViewProjection * vec4(place, 1);
    gl_Position.x += Tremble() * gl_Position.w;
}
#else
void main()
{
    float rim = pow(max(edge, 0.0), _FresnelPower);
    vec3 light = Light(_BaseColor.rgb) * 0.22 + Light(_RimColor.rgb) * rim * 0.55;
    Pixel = vec4(light * mix(vec3(1), _ScanlineColor.rgb, 0.5) * Scanline(), _PremultiplyFactor * 0.12);
}
#endif
