// Stars as small discs of one size on the screen, however far they are. Uv: corner; Uv1.x: size; Uv1.y: pace of its twinkling; Uv1.z: how steeply
// its light falls off.
#pragma queue 2600
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Size 1

varying vec2 corner;
varying vec3 light;
flat varying float steep;

#ifdef VERTEX
uniform float _Size;

void main()
{
    corner = Uv.xy;
    float size = max(Uv1.x * _Size * Screen.y / 1080.0, 0.9);
    light = Color.rgb * (0.88 + 0.12 * sin(Time.x * Uv1.y + Uv1.y * 40.0));
    steep = Uv1.z;
    vec4 p = ViewProjection * vec4(Position + Eye.xyz, 1);
    p.xy += corner * size * 2.0 * Screen.zw * p.w;
    p.z = p.w * 0.99999;
    gl_Position = p;
}
#else
void main()
{
    float d = dot(corner, corner);
    float core = max(1.0 - d, 0.0);
    Pixel = vec4(light * (pow(core, steep) + 0.04 * core * core * (steep - 2.0)), 1);
}
#endif
