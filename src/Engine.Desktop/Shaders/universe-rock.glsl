// Rocks that tumble, each around its own middle. Uv: that middle, and how fast. _Form stretches them; its w cuts lumps (0) into crystals (1) or blocks (-1).
#pragma name Hidden/Universe/Rock
#pragma use noise
#pragma value _Color 0.46 0.42 0.38
#pragma value _Form 1 1 1 0
#pragma value _SunDirection 0.6 0.5 -0.6
#pragma value _SunColor 1 1 1

varying vec3 place;
varying vec3 bulge;
varying vec3 inside;
varying vec3 color;

#ifdef VERTEX
uniform vec4 _Form;

vec3 Tumbled(vec3 p, float turn)
{
    float s = sin(turn), c = cos(turn);
    p = vec3(c * p.x + s * p.z, p.y, c * p.z - s * p.x);
    return vec3(p.x, c * p.y - s * p.z * 0.3, p.z + s * p.y * 0.3);
}

void main()
{
    float turn = Time.x * Uv.w + Uv.x * 9.0;
    vec3 way = normalize(Position), reach = abs(way);
    float crystal = 1.35 / (reach.x + reach.y + reach.z), block = 0.8 / max(reach.x, max(reach.y, reach.z));
    float cut = _Form.w > 0.0 ? mix(1.0, crystal, _Form.w) : mix(1.0, block, -_Form.w);
    place = ToWorld(Tumbled(Position * cut * _Form.xyz, turn) + Uv.xyz);
    bulge = Turned(Tumbled(way / _Form.xyz, turn));
    inside = way * 2.2 + Uv.xyz * 7.0;
    color = Color.rgb * Tint.rgb;
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform vec4 _Form;
uniform vec4 _SunDirection;
uniform vec3 _SunColor;
uniform vec4 _LightVectorModifier;

void main()
{
    // One normal a face is how broken stone looks; lumps are rounder.
    vec3 across = dFdx(place), up = dFdy(place);
    vec3 face = normalize(cross(across, up));
    face *= sign(dot(face, Eye.xyz - place));
    vec3 normal = normalize(mix(face, normalize(bulge), 0.55 * (1.0 - abs(_Form.w))));

    // Dents and grains, as far as they are larger than a pixel.
    float grain = length(fwidth(inside));
    float dents = Noise(inside * 1.6) * 0.65 + Noise(inside * 4.5) * 0.35 * smoothstep(0.35, 0.1, grain);
    vec3 slope = (dFdx(dents) * across / max(dot(across, across), 1e-8) + dFdy(dents) * up / max(dot(up, up), 1e-8)) * length(across) / max(grain, 1e-4);
    normal = normalize(normal - slope * 0.5);

    vec3 sun = normalize(_SunDirection.xyz + _LightVectorModifier.xyz);
    float lit = smoothstep(-0.05, 0.9, dot(normal, sun));
    vec3 view = normalize(Eye.xyz - place);
    float glint = pow(max(dot(normalize(sun + view), normal), 0.0), 24.0) * abs(_Form.w);
    vec3 stone = color * mix(0.45, 1.45, smoothstep(0.25, 0.75, dents));
    Pixel = vec4(stone * (_SunColor * lit * 2.6 + Ambient.rgb * 0.45) + _SunColor * glint * 0.5, 1);
}
#endif
