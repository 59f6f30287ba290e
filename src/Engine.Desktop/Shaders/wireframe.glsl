// A model drawn as its edges, which appear from the bow on. Each triangle has its own corners: the colour tells where in it a pixel lies, and alpha
// how far to the front it is, from -1 to 1.
#pragma queue 3100
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Color 0.35 0.72 1.0 1
#pragma value _Fade 0

varying vec3 corner;
varying float ahead;
varying float edge;

#ifdef VERTEX
void main()
{
    vec3 place = ToWorld(Position);
    corner = Color.rgb;
    ahead = Color.a;
    edge = 1.0 - abs(dot(normalize(Turned(Normal)), normalize(Eye.xyz - place)));
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform float _Fade;
uniform vec4 _Color;

void main()
{
    vec3 width = max(fwidth(corner), 1e-4);
    vec3 near = corner / width;
    float line = 1.0 - smoothstep(0.4, 1.4, min(near.x, min(near.y, near.z)));
    // Behind the light that draws it a line stays, weaker.
    float drawn = _Fade * 2.8 - 1.4 + ahead;
    float front = exp(-drawn * drawn * 30.0);
    float shown = smoothstep(-0.05, 0.05, drawn) * min(1.0, _Fade * 8.0);
    Pixel = vec4(Light(_Color.rgb) * (line * (0.35 + 0.5 * edge) * shown + front * (0.25 + line) * 0.9), 1);
}
#endif
