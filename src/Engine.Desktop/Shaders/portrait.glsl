// A portrait or its frame with light that runs over it: a gleam that passes now and then (SWIPE), one pattern that drifts, or two that drift
// across each other (DUAL), whose colours add up (ADD). The last of the pictures says where it shows.
#pragma use interface
#pragma value _Frequency 0.2
#pragma value _Effect0Adjustment 1
#pragma value _Effect1Adjustment 1
#pragma value _Effect2Adjustment 1

#ifdef FRAGMENT
uniform sampler2D _EffectTexture0;
uniform sampler2D _EffectTexture1;
uniform sampler2D _EffectTexture2;
uniform float _Frequency;      // gleams a second
uniform float _UV1_U_Speed;    // widths and heights a second
uniform float _UV1_V_Speed;
uniform float _UV2_U_Speed;
uniform float _UV2_V_Speed;
uniform float _Effect0Adjustment;
uniform float _Effect1Adjustment;
uniform float _Effect2Adjustment;

vec3 Glow(sampler2D picture, vec2 at, float strength)
{
    vec4 texel = texture(picture, at);
    return texel.rgb * texel.a * strength;
}

void main()
{
    vec4 texel = texture(_MainTex, uv);
#ifdef SWIPE
    // It crosses the picture in a third of the time, aslant, and is gone for the rest.
    float place = fract(Time.x * _Frequency) * 6.0 - 1.5;
    vec3 light = Glow(_EffectTexture0, vec2(uv.x + uv.y * 0.5 + 0.5 - place, uv.y), _Effect0Adjustment) * Glow(_EffectTexture1, uv, _Effect1Adjustment);
#else
    vec3 light = Glow(_EffectTexture0, uv + Time.x * vec2(_UV1_U_Speed, _UV1_V_Speed), _Effect0Adjustment);
#ifdef DUAL
    vec3 other = Glow(_EffectTexture1, uv + Time.x * vec2(_UV2_U_Speed, _UV2_V_Speed), _Effect1Adjustment);
#ifdef ADD
    light += other;
#else
    light *= other * 2.0;
#endif
    light *= Glow(_EffectTexture2, uv, _Effect2Adjustment);
#else
    light *= Glow(_EffectTexture1, uv, _Effect1Adjustment);
#endif
#endif
    Pixel = vec4((texel.rgb * color.rgb + light) * texel.a, texel.a) * color.a;
}
#endif
