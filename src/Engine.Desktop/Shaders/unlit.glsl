// Colour times picture, as it is.
varying vec4 color;
varying vec2 uv;

#ifdef VERTEX
void main()
{
    color = vec4(Light(Color.rgb), Color.a) * Tint;
    uv = Uv.xy;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#else
uniform sampler2D _MainTex;

void main()
{
    vec4 texel = texture(_MainTex, uv);
    Pixel = vec4(Light(texel.rgb), texel.a) * color;
}
#endif
