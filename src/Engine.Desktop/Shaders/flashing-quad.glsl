// Lights that go on and off. Uv: place in the picture of their shapes; Uv1: wave, flashes a second, length of a square one, whether it faces the
// camera; Uv2: strength, contrast, whether its place decides when it flashes.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec3 light;
varying vec2 uv;

#ifdef VERTEX
float Wave(vec4 how, float time)
{
    float t = fract(time * how.y);
    return how.x < 0.5 ? 1.0 : how.x < 1.5 ? 0.5 - 0.5 * cos(t * 6.2831853) : how.x < 2.5 ? 1.0 - t : how.x < 3.5 ? 1.0 - abs(t * 2.0 - 1.0) : step(t, how.z);
}

void main()
{
    vec3 middle = ToWorld(vec3(0));
    vec3 size = vec3(length(vec3(PlaceX.x, PlaceY.x, PlaceZ.x)), length(vec3(PlaceX.y, PlaceY.y, PlaceZ.y)), 0);
    vec3 right = vec3(View[0].x, View[1].x, View[2].x), up = vec3(View[0].y, View[1].y, View[2].y);
    vec3 at = Uv1.w > 0.5 ? middle + right * Position.x * size.x + up * Position.y * size.y : ToWorld(Position);
    float on = Wave(Uv1, Time.x + Uv2.z * dot(middle, vec3(0.37, 0.21, 0.29)));
    light = Light(Color.rgb) * Uv2.x * mix(1.0 - Uv2.y, 1.0, on);
    uv = Uv.xy;
    gl_Position = ViewProjection * vec4(at, 1);
}
#else
uniform sampler2D _FlashingAtlas;

void main()
{
    vec4 texel = texture(_FlashingAtlas, uv);
    Pixel = vec4(light * texel.rgb * texel.a, 1);
}
#endif
