// A model as a figure of light: lines run over it, and its edges are the brightest. With a shade it can also be seen before what is bright.
#pragma queue 3100
#pragma blend Premultiplied
#pragma depth test
#pragma cull Back
#pragma value _Color 0.45 0.78 1.0 1
#pragma value _MinCloakBrightness 0.05
#pragma value _MaxCloakBrightness 1.3
#pragma value _Lines 22
#pragma value _Shade 0

varying vec3 place;
varying float edge;

#ifdef VERTEX
void main()
{
    place = ToWorld(Position);
    edge = 1.0 - max(dot(normalize(Turned(Normal)), normalize(Eye.xyz - place)), 0.0);
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform vec4 _Color;
uniform float _MinCloakBrightness;
uniform float _MaxCloakBrightness;
uniform float _Lines;
uniform float _Shade;   // how much it takes of what lies behind

void main()
{
    float lines = 0.65 + 0.35 * sin(place.y * _Lines - Time.x * 6.0);
    Pixel = vec4(Light(_Color.rgb) * mix(_MinCloakBrightness, _MaxCloakBrightness, edge * edge) * lines, _Shade);
}
#endif
