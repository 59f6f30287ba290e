// Borders of territories on the galaxy's map, as wide from near as from far. Uv: the texel of the piece, one to compare it with, that of the rivals, and
// 2 for a spot where borders meet. Uv1: the way to the side, how far, and the way along.
// While the map looks for something else they are _Quiet.
// INSIDE draws the owner's line along the inside of the border; while others fight for the territory (CONTESTED) it is theirs, in dashes that run.
#pragma queue 2690
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec3 color;
varying vec2 corner;
#ifdef CONTESTED
varying float along;
#endif

#ifdef VERTEX
uniform sampler2D _MainTex;
uniform float _Quiet;

// The texels stand in one row.
vec4 Look(float texel) { return texelFetch(_MainTex, ivec2(int(texel + 0.5), 0), 0); }

void main()
{
    vec4 own = Look(Uv.x), other = Look(Uv.y);
    bool isOneOwners = other.a > 0.0 && distance(own.rgb, other.rgb) < 0.01;
    bool isSpot = Uv.w > 1.5;
    corner = isSpot ? Uv1.xy : vec2(Uv1.z, 0);
    color = Light(own.rgb) * own.a;
#ifdef CONTESTED
    color = Light(Look(Uv.z).rgb);
    along = Uv1.w / 26.0;
    float width = 5.4;
#elif defined(INSIDE)
    // Between two territories of one owner the border itself is enough.
    float width = isOneOwners ? 0.0 : 5.4;
#else
    color *= isOneOwners ? 0.22 : 1.0;
    float width = own.a < 0.01 ? 0.0 : (isOneOwners ? 1.6 : 3.2) * (isSpot ? 1.41 : 1.0);
#endif

    color *= 1.0 - 0.6 * _Quiet;

    vec4 middle = ViewProjection * vec4(ToWorld(Position), 1);
    vec4 side = ViewProjection * vec4(Uv1.x, 0, Uv1.y, 0) * Uv1.z;
    // The scene may have fewer pixels than the window.
    gl_Position = middle + side * (width * Screen.y / 900.0 * middle.w / max(length(side.xy * Screen.xy * 0.5), 0.0001));
}
#else
void main()
{
#ifdef INSIDE
    // No wider than what is seen of it: each pixel counts where the processor draws.
    float far = corner.x;
    float strength = 0.22 * (1.0 - far) * (1.0 - 0.4 * far) + smoothstep(0.0, 1.0, min((far - 0.167) * 3.0, (0.867 - far) * 2.727));
#else
    float far = min(length(corner), 1.0);
    float strength = (1.0 - far) * (1.0 - far);
#endif
#ifdef CONTESTED
    float dash = fract(along - Time.x * 0.6);
    strength *= 0.3 + 1.2 * smoothstep(0.0, 0.15, dash) * (1.0 - smoothstep(0.5, 0.65, dash));
#endif
    Pixel = vec4(color * strength, 1);
}
#endif
