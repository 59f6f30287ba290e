// A flat layer of clouds below a star system. A picture of noise says how thick they are, a strip of colours how they look there.
#pragma queue 1100
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma value _Scale 1
#pragma value _Cover 0.46
#pragma value _Soft 0.3
#pragma value _Strength 1
#pragma value _Light 1

varying vec2 place;
varying vec2 corner;

#ifdef VERTEX
uniform float _Scale;      // pictures of noise across half the layer

void main()
{
    corner = Uv.xy;
    place = Uv.xy * _Scale + _Scale * 0.37;
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
    gl_Position.z = 0.0;   // it reaches farther than the camera sees
}
#else
uniform sampler2D _MainTex;
uniform sampler2D _GalaxyLut;
uniform vec4 _GalaxyLut_Params;
uniform float _Cover;      // below this there is nothing
uniform float _Soft;
uniform float _Strength;
uniform float _Light;      // how much of its colour glows; the rest only covers

// The picture has edges; every second one is turned round, so that they fit.
vec3 Noise(vec2 p)
{
    return texture(_MainTex, abs(fract(p * 0.5) * 2.0 - 1.0)).rgb;
}

void main()
{
    vec2 bend = Noise(place * 0.6 + 3.1).rg - 0.5;
    vec3 broad = Noise(place + bend * 0.45);
    vec3 folds = Noise(place * 2.7 + bend * 0.8);
    float thick = smoothstep(_Cover, _Cover + _Soft, broad.r * 0.66 + folds.g * 0.24 + folds.b * broad.b * 0.2);
    thick *= thick;
    thick *= 1.0 - smoothstep(0.35, 1.0, length(corner));

    float at = clamp(thick * (0.6 + 0.8 * folds.g), 0.0, 1.0);
    vec3 hue = Light(texture(_GalaxyLut, vec2(at * (1.0 - _GalaxyLut_Params.x) + _GalaxyLut_Params.x * 0.5, 0.5)).rgb);
    float cover = thick * _Strength;
    Pixel = vec4(hue * cover * _Light, cover * (1.0 - 0.6 * _Light));
}
#endif
