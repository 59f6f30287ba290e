// What a bright light leaves in the lens: squares on the line from the light through the middle of the picture. Uv: place in the atlas, growth;
// Uv1: width, height, place on that line, how often it goes out; Uv2: whether it turns with the line, whether it fades in the middle, how
// suddenly at the edge and there; Uv3: what keeps it beside the light, its distance from the line. FLARE_GLOW draws glows, which need no atlas.
#pragma name Hidden/GPULensFlare
#pragma queue 3900
#pragma blend Additive
#pragma depth none
#pragma cull None
#pragma value _SizeMultiplier 1
#pragma value _VisibilityBrightness 0

varying vec2 at;
varying vec3 light;
#ifdef LENS_DIRTY
varying vec2 place;
#endif

#ifdef VERTEX
uniform vec2 _ScreenPos;        // of the light, from -1 to 1
uniform float _SizeMultiplier;
uniform float _VisibilityBrightness;
uniform float _Mode;            // 1 for squares that stand in the world

void main()
{
    vec2 aspect = vec2(Screen.y / Screen.x, 1);
    vec2 way = _ScreenPos / aspect;
    float far = length(way);
    vec2 line = far > 1e-4 ? way / far : vec2(1, 0);
    vec2 size = Uv1.xy * (1.0 + Uv.zw * far) * _SizeMultiplier;

    float seen = 0.5 + 0.5 * cos(far * Uv1.w * 6.2832);
    seen *= pow(clamp(2.2 - far, 0.0, 1.0), Uv2.z);
    if (Uv2.y > 0.5)
        seen *= pow(smoothstep(0.05, 0.7, far), Uv2.w);
    light = Light(Color.rgb) * Tint.rgb * Color.a * Color.a * _VisibilityBrightness * seen;
    at = Uv.xy;
    if (max(light.r, max(light.g, light.b)) < 1e-5)
    {
        // Nobody sees it: no pixel needs to be asked.
        gl_Position = vec4(0, 0, 0, 1);
        return;
    }

#ifdef LENS_DIRTY
    // Covers all of the picture; the shape says how far the light reaches over the dust.
    place = Position.xy * 0.5 + 0.5;
    at = (Position.xy - _ScreenPos) / aspect / size * 0.5 + 0.5;
    gl_Position = vec4(Position.xy, 0, 1);
#else
    vec2 turn = Uv2.x > 0.5 ? line : vec2(1, 0);
    vec2 corner = Position.xy * size;
    corner = vec2(corner.x * turn.x - corner.y * turn.y, corner.x * turn.y + corner.y * turn.x);
    if (_Mode > 0.5)
    {
        vec3 right = vec3(View[0].x, View[1].x, View[2].x);
        vec3 up = vec3(View[0].y, View[1].y, View[2].y);
        gl_Position = ViewProjection * vec4(ToWorld(vec3(0)) + (right * corner.x + up * corner.y) * length(PlaceX.xyz), 1);
        return;
    }
    vec2 center = _ScreenPos * (1.0 - Uv1.z * (1.0 - Uv3.xy)) + vec2(-line.y, line.x) * Uv3.z * aspect;
    gl_Position = vec4(center + corner * aspect, 0, 1);
#endif
}
#else
uniform sampler2D _MainTex;
#ifdef LENS_DIRTY
uniform sampler2D _DirtTex;
#endif

void main()
{
#ifdef FLARE_GLOW
    float near = max(1.0 - length(at * 2.0 - 1.0), 0.0);
    vec3 shape = vec3(near * near * near);
#else
    vec3 shape = Light(texture(_MainTex, at).rgb);
#endif
#ifdef LENS_DIRTY
    // It faces the eye and has about the picture's size. To find that out for each pixel costs as much as the rest.
    shape *= Light(textureLod(_DirtTex, place, 0.0).rgb);
#endif
    Pixel = vec4(light * shape, 1);
}
#endif
