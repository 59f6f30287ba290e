// Borders of territories on the galaxy's map, as wide from near as from far. Uv: the texel of the piece, one to compare it with, that of the rivals, and
// what it is: 0 the owner's line along the inside, 1 the border itself, 2 a spot where borders meet. Uv1: the way to the side, how far, and the way along.
#pragma queue 2690
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec4 color;
varying vec2 across;
varying vec2 along;
varying vec3 spot;

#ifdef VERTEX
uniform sampler2D _MainTex;

vec4 Look(float texel)
{
    int i = int(texel + 0.5), width = textureSize(_MainTex, 0).x;
    return texelFetch(_MainTex, ivec2(i % width, i / width), 0);
}

void main()
{
    vec4 own = Look(Uv.x), other = Look(Uv.y), rival = Look(Uv.z);
    bool isInside = other.a > 0.0 && distance(own.rgb, other.rgb) < 0.01;
    float width;
    if (Uv.w < 0.5)
    {
        // Between two territories of one owner the border itself is enough.
        width = 9.0;
        color = vec4(Light(own.rgb), isInside ? 0.0 : own.a);
        if (rival.a > 0.0)
            color = vec4(Light(rival.rgb), 1);
        across = vec2(Uv1.z, 0);
    }
    else
    {
        width = isInside ? 1.6 : 3.2;
        color = vec4(Light(own.rgb), isInside ? 0.22 * own.a : own.a);
        across = vec2(Uv1.z, 1);
    }
    along = vec2(Uv1.w, Uv.w < 0.5 ? rival.a : 0.0);
    spot = vec3(Uv1.xy, step(1.5, Uv.w));
    width *= 1.0 + 0.41 * spot.z;

    vec3 place = ToWorld(Position);
    vec4 middle = ViewProjection * vec4(place, 1);
    vec3 side = vec3(Uv1.x, 0, Uv1.y) * Uv1.z;
    float seen = max(length((ViewProjection * vec4(side, 0)).xy * Screen.xy * 0.5), 0.0001);
    // The scene may have fewer pixels than the window.
    gl_Position = ViewProjection * vec4(place + side * (width * Screen.y / 900.0 * middle.w / seen), 1);
    if (color.a < 0.01)
        gl_Position = vec4(2, 2, 2, 1);
}
#else
void main()
{
    float inner = smoothstep(0.10, 0.30, across.x) * (1.0 - smoothstep(0.30, 0.52, across.x)) + 0.22 * (1.0 - across.x) * (1.0 - across.x);
    float middle = 1.0 - min(mix(abs(across.x), length(spot.xy), spot.z), 1.0);
    float strength = mix(inner, middle * middle, across.y);
    float dash = fract(along.x / 26.0 - Time.x * 0.6);
    strength *= mix(1.0, 0.3 + 1.2 * smoothstep(0.0, 0.15, dash) * (1.0 - smoothstep(0.5, 0.65, dash)), along.y);
    Pixel = vec4(color.rgb * color.a * strength, 1);
}
#endif
