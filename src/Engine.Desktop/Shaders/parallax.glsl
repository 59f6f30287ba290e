// Deep sky behind a list: the clouds hardly move with it, and the stars the more the nearer they are.
#pragma use interface
#pragma use noise
#pragma value _Position 0
#pragma value _ViewportsAmount 1
#pragma value _Deep 0.015 0.03 0.07 1
#pragma value _Cloud 0.16 0.30 0.50 1

#ifdef FRAGMENT
uniform float _Position;          // of the list, from 0 to 1
uniform float _ViewportsAmount;   // its whole way, in widths of this picture
uniform vec4 _Deep;
uniform vec4 _Cloud;

float Stars(vec2 p, int layer)
{
    ivec3 cell = ivec3(floor(p), layer);
    vec2 star = vec2(Hash(cell) & 255u, Hash(cell + ivec3(0, 0, 16)) & 255u) / 255.0 * 0.7 + 0.15;
    float size = max(0.0, float(Hash(cell + ivec3(0, 0, 32)) & 255u) / 255.0 * 2.0 - 1.0);
    float far = length(fract(p) - star);
    float soft = fwidth(p.y) * 1.5;
    return smoothstep(soft + 0.05 * size * size, 0.0, far) * size;
}

void main()
{
    // In heights of the picture, so that round things stay round.
    float width = fwidth(uv.y) / fwidth(uv.x);
    vec2 p = uv * vec2(width, 1);
    float way = _Position * _ViewportsAmount * width;
    float cloud = Cloudy(vec3(p * 1.4 + vec2(way * 0.12, 0), 3.0), 4);
    vec3 sky = mix(_Deep.rgb, _Cloud.rgb, smoothstep(0.42, 0.85, cloud));
    sky += Stars((p + vec2(way * 0.2, 0)) * 14.0, 1) * 0.5;
    sky += Stars((p + vec2(way * 0.35, 0)) * 8.0, 2) * 0.8;
    sky += Stars((p + vec2(way * 0.6, 0)) * 4.0, 3) * vec3(0.85, 0.95, 1.0);
    Pixel = vec4(sky * color.rgb, 1) * color.a;
}
#endif
