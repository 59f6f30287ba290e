// The pieces of a ship that has burst. Each turns on its way out, glows at first, and is gone at the end. Uv: the middle of the piece and its seed;
// Uv1: its way, and how fast it turns.
#pragma value _BlowupSlider 0
#pragma cull None

varying vec3 place;
varying vec3 normal;
varying float heat;

#ifdef VERTEX
uniform float _BlowupSlider;

vec3 Spin(vec3 v, vec3 axis, float angle) { return v * cos(angle) + cross(axis, v) * sin(angle) + axis * dot(axis, v) * (1.0 - cos(angle)); }

void main()
{
    float time = _BlowupSlider;
    vec3 axis = normalize(vec3(sin(Uv.w * 12.9), cos(Uv.w * 7.3), sin(Uv.w * 3.1 + 1.0)));
    float size = min(1.0, time * 25.0) * (1.0 - smoothstep(0.7, 1.0, time));
    vec3 piece = Spin((Position - Uv.xyz) * size, axis, Uv1.w * time);
    place = ToWorld(Uv.xyz + Uv1.xyz * (1.0 - exp(-time * 2.6)) + piece);
    normal = Turned(Spin(Normal, axis, Uv1.w * time));
    heat = exp(-time * (2.4 + 1.8 * sin(Uv.w * 5.0)));
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
void main()
{
    vec3 n = normalize(normal);
    vec3 own = vec3(0.03, 0.033, 0.04);
    vec3 sum = own * (SunLight.rgb * max(dot(n, Sun.xyz), 0.0) * 1.6 + Ambient.rgb * 3.0);
    float edge = 1.0 - abs(dot(n, normalize(Eye.xyz - place)));
    Pixel = vec4(sum + vec3(1.0, 0.32, 0.07) * heat * (0.12 + 2.4 * edge * edge), 1);
}
#endif
