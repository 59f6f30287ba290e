// Flat plates, lit at their corners: cheap enough for thousands. Colours above 1 shine by themselves.
#pragma value _Color 1 1 1 1

varying vec3 light;

#ifdef VERTEX
void main()
{
    vec3 place = ToWorld(Position);
    vec3 normal = normalize(Turned(Normal));
    vec3 view = normalize(Eye.xyz - place);
    float lit = max(dot(normal, Sun.xyz), 0.0);
    float shine = pow(max(dot(normalize(Sun.xyz + view), normal), 0.0), 28.0);
    float edge = 1.0 - max(dot(normal, view), 0.0);

    vec3 own = Light(min(Color.rgb, 1.0)) * Tint.rgb;
    vec3 sky = Ambient.rgb * (1.6 + normal.y * 0.7 + edge * edge * 2.4);
    light = own * (SunLight.rgb * lit + sky) + SunLight.rgb * shine * 0.22;
    light = mix(light, Light(Color.rgb), step(1.0001, max(Color.r, max(Color.g, Color.b))));
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
void main() { Pixel = vec4(light, 1); }
#endif
