// What a bright light leaves in the lens: squares on the line from the light through the middle of the picture. Uv: width, height, place on
// that line, shape; Uv1: whether it turns with the line, whether it fades in the middle. FLARE_GLOW draws glows, without it come all others.
#pragma name Hidden/GPULensFlare
#pragma queue 3900
#pragma blend Additive
#pragma depth none
#pragma cull None
#pragma value _Source 0 0 1
#pragma value _Brightness 0

varying vec2 corner;
varying vec3 light;
varying float shape;

#ifdef VERTEX
uniform vec3 _Source;      // its place from the middle, -1 to 1; the size of all
uniform float _Brightness;

void main()
{
    corner = Position.xy;
    shape = Uv.w;
    vec2 aspect = vec2(Screen.y / Screen.x, 1);
    vec2 way = _Source.xy / aspect;
    float far = length(way);
    vec2 turn = Uv1.x > 0.5 && far > 1e-4 ? way / far : vec2(1, 0);
    vec2 at = corner * Uv.xy * _Source.z;
    light = Light(Color.rgb) * Tint.rgb * Color.a * Color.a * _Brightness * (Uv1.y > 0.5 ? smoothstep(0.05, 0.7, far) : 1.0);
    gl_Position = vec4(_Source.xy * (1.0 - Uv.z) + vec2(at.x * turn.x - at.y * turn.y, at.x * turn.y + at.y * turn.x) * aspect, 0, 1);
}
#else
void main()
{
    float far = length(corner);
#ifdef FLARE_GLOW
    float near = max(1.0 - far, 0.0);
    Pixel = vec4(light * (near * near * near), 1);
#else
    float amount;
    if (shape < 1.5)
    {
        // Red lies outside: light of each colour is bent another way.
        vec3 ring = 1.0 - smoothstep(0.0, 0.1, abs(vec3(far) - vec3(0.90, 0.85, 0.80)));
        Pixel = vec4(light * ring, 1);
        return;
    }
    else if (shape < 2.5)
    {
        vec2 side = abs(corner);
        float edge = max(side.x * 0.866 + side.y * 0.5, side.y);
        amount = (1.0 - smoothstep(0.80, 0.88, edge)) * (0.35 + 0.65 * smoothstep(0.3, 0.85, edge));
    }
    else
        amount = pow(max(1.0 - abs(corner.x), 0.0), 2.5) * exp(-abs(corner.y) * 7.0) * (1.0 - corner.y * corner.y);
    Pixel = vec4(light * amount, 1);
#endif
}
#endif
