// A part of a picture, as it is: _MainTex_ST is its size and its corner.
#pragma cull None
#pragma value _MainTex_ST 1 1 0 0

varying vec4 color;
varying vec2 uv;

#ifdef VERTEX
uniform vec4 _MainTex_ST;

void main()
{
    color = vec4(Light(Color.rgb), Color.a) * Tint;
    uv = Uv.xy * _MainTex_ST.xy + _MainTex_ST.zw;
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
