// Lays what was drawn apart, with fewer pixels, over the picture: as light alone, or also hiding what is behind it. Where the four nearest of those
// pixels aren't equally far away, the one counts whose distance is most like the picture's, so that edges stay sharp.
#pragma blend Premultiplied
#pragma use pass
#pragma value _Hides 0
#pragma value _Threshold 0.005

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform sampler2D _SceneDepth;
uniform sampler2D _ApartDepth;
uniform float _Hides;
uniform float _Threshold;

// One by the distance, but for a factor.
float Nearness(sampler2D depth, ivec2 at) { return 1.0 - texelFetch(depth, clamp(at, ivec2(0), textureSize(depth, 0) - 1), 0).r; }

void main()
{
    float here = Nearness(_SceneDepth, ivec2(uv * vec2(textureSize(_SceneDepth, 0))));
    ivec2 size = textureSize(_MainTex, 0);
    ivec2 corner = ivec2(floor(uv * vec2(size) - 0.5));
    ivec2 best = corner;
    float least = 1e9;
    float most = 0.0;
    for (int i = 0; i < 4; i++)
    {
        ivec2 at = corner + ivec2(i & 1, i >> 1);
        float there = Nearness(_ApartDepth, at);
        float apart = abs(there - here) / max(max(there, here), 1e-7);
        most = max(most, apart);
        if (apart < least)
        {
            least = apart;
            best = at;
        }
    }

    vec4 seen = most > _Threshold ? texelFetch(_MainTex, clamp(best, ivec2(0), size - 1), 0) : texture(_MainTex, uv);
    Pixel = vec4(seen.rgb, seen.a * _Hides);
}
#endif
