// Around a star where there is much fighting: it burns, and shots flash before it. Round on the screen however its quad lies, which reaches from -1 to 1.
#pragma queue 2755
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Pixels 24

varying vec4 color;
varying vec2 corner;
varying float seed;

#ifdef VERTEX
uniform float _Pixels;

void main()
{
    color = Tint;
    corner = Uv.xy * 2.0 - 1.0;
    vec3 place = ToWorld(vec3(0));
    seed = fract(dot(place.xz, vec2(0.137, 0.291)));
    vec4 middle = ViewProjection * vec4(place, 1);
    vec4 edge = ViewProjection * vec4(place + vec3(View[0][0], View[1][0], View[2][0]) * length(Turned(vec3(1, 0, 0))), 1);
    float seen = length((edge.xy / edge.w - middle.xy / middle.w) * Screen.xy * 0.5);
    middle.xy += corner * max(seen, _Pixels) * 2.0 * Screen.zw * middle.w;
    gl_Position = middle;
}
#else
float dice(float number) { return fract(sin(number * 12.9898 + seed * 78.233) * 43758.5453); }

// From one ship to another, and the flash where it hits.
float shot(float gun)
{
    float time = Time.x * (0.8 + 0.5 * dice(gun)) + dice(gun + 7.0), turn = floor(time) + gun * 31.0;
    float since = fract(time);
    vec2 from = vec2(cos(dice(turn) * 6.2832), sin(dice(turn) * 6.2832)) * (0.3 + 0.24 * dice(turn + 1.0));
    float way = dice(turn) * 6.2832 + 0.7 + 0.7 * dice(turn + 2.0);
    vec2 to = vec2(cos(way), sin(way)) * (0.3 + 0.24 * dice(turn + 3.0));
    vec2 course = to - from, off = corner - from;
    float along = clamp(dot(off, course) / dot(course, course), 0.0, 1.0), far = length(off - course * along);
    float beam = smoothstep(0.03, 0.0, far) * smoothstep(0.35, 0.0, since) * 0.9;
    float hit = length(corner - to);
    return beam + 0.006 / (hit * hit + 0.006) * exp(-since * 5.0) * smoothstep(1.0, 0.7, length(corner));
}

void main()
{
    float far = length(corner);
    float fire = exp(-pow((far - 0.4) * 5.0, 2.0)) * (0.36 + 0.1 * sin(Time.x * 2.1 + seed * 6.0)) * smoothstep(1.0, 0.7, far);
    float ring = 1.0 - smoothstep(0.0, fwidth(far) * 1.8, abs(far - 0.4));
    float shots = shot(0.0) + shot(1.0) + shot(2.0);
    Pixel = vec4((color.rgb * (fire + ring * 0.9) + mix(color.rgb, vec3(1), 0.6) * shots) * color.a, 1);
}
#endif
