// People, in a light of their own: their rigs paint it onto a ball (ActorShading), and a point of the skin shows the place of the ball that faces
// the same way. _Gloss is how much of the second ball, that of the highlights, it shows.
#pragma value _Color 1 1 1 1
#pragma value _Gloss 0

varying vec3 normal;
varying vec3 tint;
varying vec2 uv;

#ifdef VERTEX
void main()
{
    normal = mat3(View) * Turned(Normal);
    tint = Tint.rgb;
    uv = Uv.xy;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#else
uniform sampler2D _MainTex;
uniform sampler2D _MatCap;
uniform sampler2D _SpecCap;
uniform float _Gloss;

void main()
{
    vec2 ball = normalize(normal).xy * 0.47 + 0.5;
    vec3 own = Light(texture(_MainTex, uv).rgb) * tint;
    Pixel = vec4(own * Light(texture(_MatCap, ball).rgb) * 1.2 + Light(texture(_SpecCap, ball).rgb) * _Gloss, 1);
}
#endif
