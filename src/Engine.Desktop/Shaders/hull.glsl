// Ships: plates with gaps between them, lit windows, blinking lamps, in the light of the sun, the sky and the planet near by. What the
// vertices carry is told by HullSkin; _Color is the fleet's own colour on the parts that show it, _scriptbrightness how much its lights shine.
//
// Where the processor draws, what stands behind an "if" costs as much as what is done. So HULL_MIRROR, for plates that are smooth enough to show
// the sky, is a keyword, as is HULL_CELLS, for solar cells among them, and what changes slowly over a hull is found for its vertices.
//
// With SHIP_DAMAGE two burnt spots lie on the hull, in its own space: xyz is their middle, w their radius. The other lengths are counted in
// widths of the fire at their edge. With SHIP_TORN a part of the ship has come off; see "hull-torn".
#pragma value _Color 0.88 0.50 0.20 1
#pragma value _scriptbrightness 1
#pragma value _Brightness 1
#pragma use noise
#pragma use ship
#pragma use clear-view

varying vec3 place;
varying vec3 normal;
varying vec4 color;
varying vec3 plating;
varying vec2 fitting;
varying vec3 lamps;         // what explodes near by shines on it
#ifdef HULL_MIRROR
varying vec3 mirrored;      // what it shows of the sky
#endif
flat varying vec4 finish;
flat varying vec2 part;     // seed, length of a plate
#ifdef SHIP_DAMAGE
varying vec3 body;
#endif

#ifdef VERTEX
#ifdef HULL_MIRROR
uniform samplerCube _SpecIBLCube;       // the sky around, sharpest first
#endif

float Pulse(float phase) { return exp(-8.0 * fract(Time.x * 0.45 + phase)); }

vec3 Lamps(vec3 n)
{
    vec3 sum = vec3(0);
    for (int i = 0; i < 4; i++)
    {
        vec3 way = LampPlace[i].xyz - place;
        float distant = max(length(way), 0.001);
        float near = max(1.0 - distant / max(LampPlace[i].w, 0.001), 0.0);
        sum += LampLight[i].rgb * near * near * max(dot(n, way / distant) * 0.75 + 0.25, 0.0);
    }

    return sum;
}

void main()
{
    place = ToWorld(Position);
    normal = Turned(Normal);
    vec3 n = normalize(normal);
    lamps = Lamps(n);
#ifdef HULL_MIRROR
    mirrored = textureLod(_SpecIBLCube, reflect(normalize(place - Eye.xyz), n), (1.0 - Uv2.x) * 5.0).rgb;
#endif
    color = vec4(Light(Color.rgb) * mix(vec3(1), Tint.rgb, Uv2.z), Color.a);
    color.a *= Uv2.w > 0.0 ? 0.25 + 2.0 * Pulse(PlaceX.w * 0.37 + PlaceZ.w * 0.21) : 1.0;
    // Scaled here and back below: else lines would bend where a part gets thinner.
    plating = Uv.xyz * vec3(1, Uv1.x, 1);
    fitting = Uv1.xy;
    finish = vec4(Uv2.xyz, Uv1.w);
    part = vec2(Uv.w, Uv1.z);
#ifdef SHIP_DAMAGE
    body = Position;
#endif
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform vec4 _World;       // the planet near by: its middle and radius
uniform vec4 _WorldLight;
uniform float _scriptbrightness;
uniform float _Brightness;              // flickers in a warp

uniform float _SkyIntensity;            // none where no sky was taken

// A light of its own in place of the scene's, for a ship that has one.
uniform vec4 _SunDirection;
uniform vec4 _SunColor;
uniform vec4 _ShipAmbient;

#ifdef SHIP_DAMAGE
uniform vec4 _DestructionPos1;
uniform vec4 _DestructionPos2;
uniform vec4 _DamageFireColor;
uniform float _NoiseMulti;
uniform float _NoiseDetail;
uniform float _BlacknessStrength;
uniform float _FireSize;

#ifdef SHIP_TORN
uniform vec2 _Tear;     // gone is what lies farther out than y, on the right if x is 1, on the left if it is -1
#endif

// How deep within a burnt spot, in widths of its fire; negative outside.
float Depth(vec4 spot) { return (spot.w - distance(body, spot.xyz)) / _FireSize; }

// Black in the middle, embers in its cracks, and a fire that eats its way outwards.
vec3 Burnt(vec3 lit)
{
#ifdef SHIP_TORN
    float beyond = body.x * _Tear.x - _Tear.y + (Noise(body * 1.3) - 0.5) * 1.6;
    if (beyond > 0.0)
        discard;
    vec3 ember = Light(_DamageFireColor.rgb) * (0.4 + 1.2 * Noise(body * 2.1 + Time.x * 0.6));
    if (!gl_FrontFacing)
        return ember * exp(beyond * 0.5);
    lit = lit * (1.0 - 0.9 * exp(beyond * 1.1)) + ember * exp(beyond * 7.0) * 2.0;
#endif
    float deep = max(Depth(_DestructionPos1), Depth(_DestructionPos2));
    if (deep < -3.0)
        return lit;
    vec3 grain = body * (_NoiseDetail * 120.0 / _FireSize);
    deep += (Noise(grain) - 0.5) * _NoiseMulti / 9.0;
    float flicker = 0.55 + 0.9 * Noise(vec3(grain.xy * 0.7, grain.z + Time.x * 1.7));
    float crack = smoothstep(0.80, 0.98, 1.0 - abs(Noise(grain * 2.3 + 5.1) * 2.0 - 1.0));
    float edge = exp(-deep * deep * 5.0);
    float inside = smoothstep(-0.2, 0.5, deep);
    vec3 fire = Light(_DamageFireColor.rgb) * flicker;
    lit *= exp(-inside * _BlacknessStrength * 0.22);
    return lit + fire * (edge * 1.3 + crack * inside * exp(-deep * 0.5) * 0.9);
}
#endif

float Hash(vec2 p)
{
    vec3 q = fract(p.xyx * vec3(0.1031, 0.1030, 0.0973));
    q += dot(q, q.yzx + 33.33);
    return fract((q.x + q.y) * q.z);
}

// How much of a pixel lies within a line or a spot of half the width.
float Cover(float distance, float reach, float pixel) { return clamp((reach - distance) / pixel + 0.5, 0.0, 1.0) * min(1.0, 2.0 * reach / pixel); }

void main()
{
#ifdef ENABLE_SHIP_ALPHA
    if (fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715)))) < GivenWay())
        discard;
#endif
    bool isOwn = _SunColor.a > 0.0;
    vec3 sun = isOwn ? _SunDirection.xyz : SunWay(place);
    vec3 sunlight = isOwn ? Light(_SunColor.rgb / _SunColor.a) * _SunColor.a * Adapted() : SunShine();
    vec3 ambient = _ShipAmbient.a > 0.0 ? Light(_ShipAmbient.rgb) : Ambient.rgb;

    vec2 at = plating.xy;
    float pixel = max(max(length(dFdx(at)), length(dFdy(at))), 1e-5);

    // One grid over the whole hull, alike on both sides, whose cells are cut into plates: some long, some wide, a few small hatches.
    float around = plating.y / max(fitting.x, 0.001);
    around = min(abs(around), plating.z - around);
    vec2 size = part.y * vec2(2.0, 0.8);
    vec2 spread = vec2(at.x, around) / size;
    vec2 cell = floor(spread) + part.x * 17.0;
    // Stone, which is as dull as nothing else, lies in slabs that are all alike.
    float made = step(0.3, finish.x);
    float kind = mix(0.5, Hash(cell), made);
    vec2 cuts = kind < 0.2 ? vec2(1, 2) : kind < 0.4 ? vec2(2, 1) : kind < 0.75 ? vec2(2, 2) : vec2(3, 2);
    vec2 inside = fract(spread) * cuts;
    cell = cell * 5.0 + floor(inside);
    kind = Hash(cell);
    if (kind * made > 0.8)
    {
        vec2 more = kind > 0.92 ? vec2(2, 2) : vec2(3, 1);
        inside = fract(inside) * more;
        cuts *= more;
        kind = Hash(cell + floor(inside) * 0.37);
    }
    inside = fract(inside);
    vec2 edge = min(inside, 1.0 - inside) * size / cuts * vec2(1.0, fitting.x);
    float gap = min(edge.x, edge.y);
    float line = Cover(gap, 0.009, pixel);
    float near = clamp(0.05 / pixel - 0.6, 0.0, 1.0);

    vec3 paint = color.rgb;
#ifdef HULL_CELLS
    // Solar cells are all alike, with cut corners between thin lines of silver.
    if (part.y < 0.0)
    {
        kind = 0.5;
        line = 0.0;
        vec2 rim = (0.5 - abs(fract(spread * vec2(1.0, 0.8)) - 0.5)) * vec2(2.0, 1.0);
        float grain = pixel / -part.y;
        float silver = max(Cover(min(rim.x, rim.y), 0.028, grain), clamp((0.2 - rim.x - rim.y) / grain + 0.5, 0.0, 1.0) * min(1.0, 0.1 / grain));
        paint = mix(paint, vec3(0.34, 0.39, 0.48), silver);
        gap = 1.0;
    }
#endif

    // Some plates have a lid, some a grille.
    vec2 off = abs(inside - 0.5) * size / cuts * vec2(1.0, fitting.x);
    float lid = made * step(0.62, fract(kind * 13.0)) * Cover(abs(gap - 0.075), 0.006, pixel);
    float grille = made * step(0.84, fract(kind * 29.0)) * Cover(off.x, 0.16, pixel) * Cover(off.y, 0.075, pixel)
        * mix(0.5, Cover(abs(fract(off.y / 0.03) - 0.5) * 0.03, 0.008, pixel), near);

    float open = fitting.y * fitting.y;
    vec3 own = paint * (1.0 + (kind - 0.5) * 0.16 - 0.22 * step(0.86, kind)) * (1.0 - 0.10 * near * (1.0 - smoothstep(0.0, 0.09, gap)));
    own *= (1.0 - 0.55 * line) * (1.0 - 0.3 * lid) * (1.0 - 0.75 * grille);

    // Each plate lies a little askew, so that light plays over them.
    vec3 n = normalize(normal);
    vec3 askew = vec3(kind, fract(kind * 17.0), fract(kind * 71.0)) - 0.5;
    n = normalize(n + askew * 0.05);
    vec3 view = normalize(Eye.xyz - place);
    float facing = max(dot(n, view), 0.0);
    float rim = pow(1.0 - facing, 5.0);

    vec3 planet = _World.xyz - place;
    float far = max(length(planet), 0.001);
    planet /= far;
    float share = min(_World.w * _World.w / (far * far), 1.0);
    vec3 worldLight = _WorldLight.rgb * share * (0.35 + 0.65 * max(dot(-planet, sun), 0.0));

    float lit = max(dot(n, sun), 0.0) * mix(open, 1.0, 0.35);
    vec3 sky = ambient * (1.3 + n.y * 0.6) + worldLight * max(dot(n, planet) * 0.7 + 0.3, 0.0);
    vec3 sum = own * (1.0 - finish.y * 0.6) * (sunlight * lit + sky * open * 1.6);

    float gloss = clamp(finish.x + (fract(kind * 5.0) - 0.5) * 0.16, 0.02, 1.0) * (1.0 - 0.7 * line);
    float power = exp2(gloss * 8.0 + 1.0);
    vec3 mirror = mix(vec3(0.045), own, finish.y);
    vec3 shine = mirror + (1.0 - mirror) * rim;
    float spot = pow(max(dot(normalize(sun + view), n), 0.0), power) * (power + 6.0) / 26.0;
    vec3 back = reflect(-view, n);
    vec3 seen = ambient * (1.6 + 1.8 * back.y * back.y + back.y) + worldLight * smoothstep(0.2, 0.95, dot(back, planet)) * 2.0;
#ifdef HULL_MIRROR
    // Plates that lie askew glint.
    if (_SkyIntensity > 0.0 && _ShipAmbient.a <= 0.0)
        seen = seen * 0.5 + mirrored * exp2(askew.y * 4.0) * _SkyIntensity;
#endif
    sum += shine * (sunlight * spot * lit + seen * open * (0.4 + gloss));

    sum += own * lamps;

    // Windows in rows, some of them dark.
    vec2 pane = vec2(at.x / 0.12, around / 0.19);
    vec2 spotAt = abs(fract(pane) - 0.5) * vec2(0.12, 0.19 * fitting.x);
    float home = step(0.42, Hash(floor(pane) + part.x)) * step(0.5, Hash(floor(pane / vec2(7.0, 1.0)) + 40.0 + part.x));
    float window = Cover(spotAt.x, 0.036, pixel) * Cover(spotAt.y, 0.024, pixel) * home * step(0.5, finish.w) * step(0.45, fitting.x);
    sum = mix(sum, vec3(1.0, 0.66, 0.32) * 1.9 * min(_scriptbrightness, 1.0), window);

    sum = mix(sum, color.rgb * color.a * _scriptbrightness, step(0.0001, color.a));
#ifdef SHIP_DAMAGE
    sum = Burnt(sum);
#endif
#ifdef SHIP_CLOAKING
    sum = Cloaked(sum, place, 1.0 - facing);
#endif
    Pixel = vec4(sum * (0.4 + 0.6 * _Brightness), 1);
}
#endif
