// A picture that falls to pieces, or comes together from them: its parts grow large and then vanish, one after the other.
#pragma use interface
#pragma value _Pixelate 1

#ifdef FRAGMENT
uniform float _Pixelate;   // how much of the picture is there

float Hash(vec2 p)
{
    vec3 q = fract(p.xyx * vec3(0.1031, 0.1030, 0.0973));
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

void main()
{
    vec2 at = uv;
    float shown = 1.0;
    float spark = 0.0;
    if (_Pixelate < 1.0)
    {
        // Powers of two, so that a part breaks into four.
        float count = exp2(3.0 + floor(_Pixelate * 5.0));
        float width = fwidth(uv.y) / max(fwidth(uv.x), 1e-6);
        vec2 grid = vec2(max(1.0, floor(count * width + 0.5)), count);
        vec2 cell = floor(uv * grid);
        at = (cell + 0.5) / grid;
        float late = _Pixelate * 1.6 - Hash(cell) * 0.8;
        shown = smoothstep(0.0, 0.12, late);
        spark = shown * (1.0 - smoothstep(0.0, 0.4, late));
    }

    vec4 texel = textureLod(_MainTex, at, 0.0);
    Pixel = vec4((texel.rgb * color.rgb + spark * vec3(0.25, 0.5, 0.6)) * texel.a, texel.a) * color.a * shown;
}
#endif
