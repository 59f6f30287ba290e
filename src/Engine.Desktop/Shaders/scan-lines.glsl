// A hull as a figure of light: lines lie across it, a brighter one runs from stern to bow, and its edges shine.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull Back
#pragma value _Color 0.36 0.74 1.0 1
#pragma value _MultLine 1

varying float along;
varying float edge;

#ifdef VERTEX
void main()
{
    vec3 place = ToWorld(Position);
    along = Position.z;
    edge = 1.0 - max(dot(normalize(Turned(Normal)), normalize(Eye.xyz - place)), 0.0);
    gl_Position = ViewProjection * vec4(place, 1);
    // It lies on the skin.
    gl_Position.z -= 2e-4 * gl_Position.w;
}
#else
uniform vec4 _Color;
uniform float _MultLine;

void main()
{
    float line = smoothstep(0.62, 1.0, sin(along * 19.0));
    float sweep = fract(Time.x * 0.42) * 18.0 - 9.0 - along;
    float bright = line * 0.28 + edge * edge * 0.42 + exp(-sweep * sweep * 9.0) * 0.9 + 0.03;
    Pixel = vec4(Light(_Color.rgb) * bright * _MultLine, 1);
}
#endif
