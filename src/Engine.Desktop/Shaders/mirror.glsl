// Mirrors a cube of surroundings, dimly from its smaller copies.
#pragma value _Level 0

varying vec3 place;
varying vec3 normal;

#ifdef VERTEX
void main()
{
    place = ToWorld(Position);
    normal = Turned(Normal);
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform samplerCube _MainTex;
uniform float _Level;

void main()
{
    vec3 n = normalize(normal);
    vec3 view = normalize(Eye.xyz - place);
    float edge = pow(1.0 - max(dot(n, view), 0.0), 4.0);
    vec3 back = reflect(-view, n);
    // The sun is no part of the cube, and the dimmer the mirror, the wider it shines.
    float power = 900.0 * exp2(-1.6 * _Level);
    float sun = pow(max(dot(back, Sun.xyz), 0.0), power) * (power + 8.0) / 90.0;
    Pixel = vec4(textureLod(_MainTex, back, _Level).rgb * (2.2 + 2.0 * edge) + SunLight.rgb * (sun + 0.02 * max(dot(n, Sun.xyz), 0.0)) + Ambient.rgb * 0.2, 1);
}
#endif
