// The emblem of an alliance, faint between the stars of its space and in the colour that this has. Whoever comes near looks through it.
// While the map looks for something else it is _Quiet.
#pragma queue 2680
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec2 uv;
varying vec3 color;

#ifdef VERTEX
uniform sampler2D _ZoneColorTexture;
uniform vec4 _ZoneColorTextureCoordinate;
uniform float _ZoomScale;
uniform float _Quiet;
uniform vec4 _Part;

void main()
{
    uv = _Part.xy + Uv.xy * _Part.zw;
    color = Light(textureLod(_ZoneColorTexture, _ZoneColorTextureCoordinate.xy, 0.0).rgb) * 0.17 * smoothstep(0.12, 0.45, _ZoomScale) * (1.0 - 0.7 * _Quiet);
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#else
uniform sampler2D _MainTex;

void main()
{
    vec4 texel = texture(_MainTex, uv);
    Pixel = vec4(color * texel.a * dot(Light(texel.rgb), vec3(0.4, 0.4, 0.3)), 1);
}
#endif
