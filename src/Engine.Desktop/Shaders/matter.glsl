// What has no plates on hulls and in the station's park: grass, leaves, water, molten metal and crystals. All are one formula with other numbers, as the
// processor would pay for each of several.
#pragma use ship

varying vec3 place;
varying vec3 normal;
varying vec3 own;
varying vec3 lamps;
varying vec3 grain;         // where in the noise, and how open to the sky
flat varying vec4 look;     // contrast, how much is lit from behind, gleam, glow

#ifdef VERTEX
// By HullMatter: the size of its spots in the world, how fast they drift, and the look.
const vec2 Spots[6] = vec2[](vec2(1), vec2(46, 0), vec2(7, 0), vec2(30, 0.16), vec2(9, 0.22), vec2(26, 0.05));
const vec4 Looks[6] = vec4[](vec4(0), vec4(0.55, 0, 0, 0), vec4(0.8, 0.35, 0, 0), vec4(0.35, 0, 0.7, 0), vec4(0, 0, 0, 1), vec4(0.3, 0.3, 0, 0.42));

void main()
{
    place = ToWorld(Position);
    normal = Turned(Normal);
    vec3 n = normalize(normal);
    own = Light(Color.rgb);
    lamps = vec3(0);
    for (int i = 0; i < 4; i++)
    {
        vec3 way = LampPlace[i].xyz - place;
        float near = max(1.0 - length(way) / max(LampPlace[i].w, 0.001), 0.0);
        lamps += LampLight[i].rgb * near * near * max(dot(n, normalize(way)) * 0.75 + 0.25, 0.0);
    }

    int matter = int(Uv2.y + 0.5);
    look = Looks[matter];
    grain = vec3((place.xz + vec2(0.6, -0.8) * place.y) / Spots[matter].x + Time.x * Spots[matter].y, Uv1.y);
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
float Hash(vec2 p)
{
    vec3 q = fract(p.xyx * vec3(0.1031, 0.1030, 0.0973));
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

float Soft(vec2 p)
{
    vec2 cell = floor(p), f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    return mix(mix(Hash(cell), Hash(cell + vec2(1, 0)), f.x), mix(Hash(cell + vec2(0, 1)), Hash(cell + vec2(1, 1)), f.x), f.y);
}

void main()
{
    vec3 n = normalize(normal);
    vec3 sun = SunWay(place);
    float wide = Soft(grain.xy), fine = Soft(grain.xy * 3.3 - wide * 1.5 + Time.x * look.z * 0.35);
    float tone = wide * 0.62 + fine * 0.38;

    float lit = mix(max(dot(n, sun), 0.0), dot(n, sun) * 0.5 + 0.5, look.y) * grain.z;
    vec3 sky = Ambient.rgb * (1.3 + n.y * 0.6) * (0.4 + 0.6 * grain.z);
    vec3 sum = own * (1.0 + (tone - 0.5) * 2.0 * look.x) * (SunShine() * lit + sky * 1.6 + lamps);

    // Light dances on the water where two waves meet.
    float wave = 1.0 - abs(wide + fine - 1.0) * 2.2;
    sum += look.z * (SunShine() * 0.10 + Ambient.rgb * 0.5) * pow(max(wave, 0.0), 13.0);

    // A dark skin that tears and shows what is hotter.
    vec3 heat = mix(vec3(0.42, 0.035, 0.01), vec3(2.6, 1.25, 0.28), smoothstep(0.36, 0.84, tone));
    Pixel = vec4(mix(sum, heat, look.w), 1);
}
#endif
