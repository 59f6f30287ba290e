// A short film whose pictures lie side by side in one sprite, line by line from the upper left. It plays once and ends with the last.
// A FlipbookAtlasMeshEffect tells where the sprite lies: Uv1 is its size, Uv2 its corner.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma value _StartTime -1000
#pragma value _Columns 4
#pragma value _Rows 4
#pragma value _Rate 16

varying vec4 color;
varying vec2 uv;
flat varying vec4 area;

#ifdef VERTEX
void main()
{
    color = Color;
    uv = Uv.xy;
    area = vec4(Uv2.xy, Uv1.xy);
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
}
#else
uniform sampler2D _MainTex;
uniform float _StartTime;
uniform float _Columns;
uniform float _Rows;
uniform float _Rate;   // pictures a second

vec4 Picture(float number)
{
    vec2 cell = vec2(mod(number, _Columns), _Rows - 1.0 - floor(number / _Columns));
    vec4 texel = texture(_MainTex, area.xy + (cell + uv) / vec2(_Columns, _Rows) * area.zw);
    return vec4(texel.rgb * texel.a, texel.a);
}

void main()
{
    float last = _Columns * _Rows - 1.0;
    float now = clamp((Time.x - _StartTime) * _Rate, 0.0, last);
    vec4 film = mix(Picture(floor(now)), Picture(min(floor(now) + 1.0, last)), fract(now));
    Pixel = film * vec4(color.rgb, 1) * color.a;
}
#endif
