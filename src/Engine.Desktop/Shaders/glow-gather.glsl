// Makes the three smallest pictures of the glow at once, side by side. Each pixel takes in what it would if the picture had been halved step by step.
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform vec2 _Texel;
uniform vec4 _Sizes;    // of the first and the second picture

void main()
{
    // Samples to each side and how much the middle ones count: twice as much with each halving.
    vec2 place = gl_FragCoord.xy, size = _Sizes.xy;
    float reach = 0.5, most = 1.0;
    if (place.x > _Sizes.x + _Sizes.z)
    {
        place.x -= _Sizes.x + _Sizes.z;
        size = max(floor(_Sizes.zw * 0.5), 1.0);
        reach = 5.0;
        most = 4.0;
    }
    else if (place.x > _Sizes.x)
    {
        place.x -= _Sizes.x;
        size = _Sizes.zw;
        reach = 2.0;
        most = 2.0;
    }

    vec3 sum = vec3(0);
    float all = 0.0001;
    // Below the smaller pictures there is nothing.
    for (float y = -reach; y <= reach && place.y < size.y; y += 1.0)
    {
        for (float x = -reach; x <= reach; x += 1.0)
        {
            float share = min(reach + 1.0 - abs(x), most) * min(reach + 1.0 - abs(y), most);
            sum += textureLod(_MainTex, place / size + vec2(x, y) * 2.0 * _Texel, 0.0).rgb * share;
            all += share;
        }
    }

    Pixel = vec4(sum / all, 1);
}
#endif
