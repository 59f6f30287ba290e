// A picture with the shine of what is bright, and with other colours.
#pragma name Hidden/ComboComposite
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform sampler2D _BloomTex;
uniform float _BloomIntensity;
uniform sampler2D _ColorCorrectionRampTex;

void main()
{
    vec4 seen = texture(_MainTex, uv);
#ifdef PP_BLOOM
    seen.rgb += texture(_BloomTex, uv).rgb * _BloomIntensity;
#endif
#ifdef PP_COLOR_CORRECT
    // The ramp ends at white; what is brighter stays as much brighter.
    float over = max(1.0, max(seen.r, max(seen.g, seen.b)));
    vec3 tone = Seen(seen.rgb / over);
    seen.rgb = Light(vec3(texture(_ColorCorrectionRampTex, vec2(tone.r, 0.5)).r, texture(_ColorCorrectionRampTex, vec2(tone.g, 0.5)).g,
        texture(_ColorCorrectionRampTex, vec2(tone.b, 0.5)).b)) * over;
#endif
    Pixel = seen;
}
#endif
