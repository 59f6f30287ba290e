// Ships of a few pixels, lit at their corners: cheap enough for thousands. The same light as in "hull", without what is too small to see.
#pragma value _Color 0.88 0.50 0.20 1
#pragma use ship

varying vec3 light;
varying vec4 shape;     // the place, and how far it is turned away
#ifdef SHIP_TORN
uniform vec2 _Tear;
varying float beyond;
#endif

#ifdef VERTEX
void main()
{
    vec3 place = ToWorld(Position);
    vec3 normal = normalize(Turned(Normal));
    vec3 own = Light(Color.rgb) * mix(vec3(1), Tint.rgb, Uv2.z);
    float edge = 1.0 - max(dot(normal, normalize(Eye.xyz - place)), 0.0);
    light = own * (SunShine() * max(dot(normal, SunWay(place)), 0.0) + Ambient.rgb * (2.0 + normal.y + edge * edge * 2.0));
    light = mix(light, own * Color.a, step(0.0001, Color.a));
    shape = vec4(place, edge);
#ifdef SHIP_TORN
    beyond = Position.x * _Tear.x - _Tear.y;
#endif
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
void main()
{
#ifdef SHIP_TORN
    if (beyond > 0.0)
        discard;
#endif
#ifdef SHIP_CLOAKING
    Pixel = vec4(Cloaked(light, shape.xyz, shape.w), 1);
#else
    Pixel = vec4(light, 1);
#endif
}
#endif
