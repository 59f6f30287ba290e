// A picture behind a cloak: ripples run over it and bend it, and what remains of it fades. Uv1 tells where on the picture it is.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma use noise
#pragma value _Scale 5
#pragma value _Pan 0
#pragma value _Fade 1
#pragma value _EffectFade 1
#pragma value _XOffset 0.02
#pragma value _YOffset 0.02
#pragma value _Light 0.45 0.80 1.0 1

varying vec4 color;
varying vec2 uv;
varying vec2 place;

#ifdef VERTEX
void main()
{
    color = Color;
    uv = Uv.xy;
    place = Uv1.xy;
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
}
#else
uniform sampler2D _MainTex;
uniform float _Scale;        // ripples on the picture
uniform float _Pan;          // how far they have run
uniform float _Fade;         // what remains of the picture
uniform float _EffectFade;   // how strong the ripples are
uniform float _XOffset;      // how far they bend it, in shares of its size
uniform float _YOffset;
uniform vec4 _Light;

void main()
{
    vec3 at = vec3(place * _Scale + vec2(_Pan, 0), _Pan * 0.6);
    vec2 bend = vec2(Noise(at), Noise(at + 31.7)) * 2.0 - 1.0;
    // The texture may hold other pictures beside this one.
    vec2 size = fwidth(uv) / fwidth(place);
    vec2 corner = uv - place * size;
    vec2 bent = clamp(place + bend * vec2(_XOffset, _YOffset) * _EffectFade, 0.0, 1.0);
    vec4 texel = texture(_MainTex, corner + bent * size);
    float crest = smoothstep(0.86, 1.0, Ridged(at * vec3(0.5, 1.6, 1), 1) * 2.0) * _EffectFade * texel.a;
    vec3 seen = color.rgb * texel.rgb * texel.a * _Fade + _Light.rgb * crest * 0.8;
    Pixel = vec4(seen, max(texel.a * _Fade, crest * 0.3)) * color.a;
}
#endif
