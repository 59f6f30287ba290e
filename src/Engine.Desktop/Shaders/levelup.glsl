// A light that runs over a model from its stern to its bow. What it has passed shines on for a moment.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Color 0.42 0.78 1.0 1
#pragma value _YOffset 0 0 0 0

varying float along;
varying float edge;

#ifdef VERTEX
void main()
{
    vec3 place = ToWorld(Position);
    along = Position.z;
    edge = 1.0 - abs(dot(normalize(Turned(Normal)), normalize(Eye.xyz - place)));
    gl_Position = ViewProjection * vec4(place, 1);
    // It lies on the skin.
    gl_Position.z -= 2e-4 * gl_Position.w;
}
#else
uniform vec4 _Color;
uniform vec4 _YOffset;

void main()
{
    float passed = _YOffset.z - along;
    float line = exp(-passed * passed * 5.0);
    float after = smoothstep(0.0, 0.2, passed) * exp(-passed * 0.4) * (0.16 + edge * edge);
    Pixel = vec4(Light(_Color.rgb) * (line * (1.3 + edge) + after * 1.3), 1);
}
#endif
