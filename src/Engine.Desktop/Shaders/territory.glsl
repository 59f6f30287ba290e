// The space of an alliance on the galaxy's map. Its clouds are those of the plate below (galaxy-clouds), which it
// covers: they have the owner's colour here, and light falls in from the border. While others fight for it (CONTESTED) theirs flows through.
// While the map looks for something else it is _Quiet.
// FAR: a texel of the clouds is hardly larger than a pixel, so the nearest one looks as good as four mixed, and costs half.
// Uv: texels of the space and of its rivals. Uv1, Uv2: three times a border's texel and how far it is.
#pragma queue 2501
#pragma blend Additive
#pragma cull None
#pragma value _Fade 0
#pragma value _Below 256
#pragma value _Extent 4200

varying vec3 clouds;      // and how far the border is; FAR in texels
flat varying vec4 own;    // and how much of the clouds is seen
#ifdef CONTESTED
flat varying vec3 rival;
varying vec2 place;
#endif
uniform sampler2D _CloudField;

#ifdef VERTEX
uniform sampler2D _MainTex;
uniform float _Below;
uniform float _Extent;
uniform float _Fade;
uniform float _Quiet;

// The texels stand in one row.
vec4 Look(float texel) { return texelFetch(_MainTex, ivec2(int(texel + 0.5), 0), 0); }

// Borders between two territories of one owner have that owner's colour, and give no light.
float Away(vec2 border, vec4 color)
{
    vec4 look = Look(border.x);
    return look.a > 0.0 && distance(look.rgb, color.rgb) < 0.01 ? 300.0 : min(border.y, 300.0);
}

void main()
{
    vec4 color = Look(Uv.x);
    own = vec4(Light(color.rgb) * color.a * (1.0 - 0.7 * _Quiet), smoothstep(0.0, 0.12, _Fade));
    vec3 star = ToWorld(Position);
#ifdef CONTESTED
    rival = Light(Look(Uv.y).rgb) * (1.0 - 0.7 * _Quiet);
    place = star.xz;
#endif

    // It stands among the stars, and is drawn onto the clouds behind them.
    vec3 seen = Eye.xyz + (star - Eye.xyz) * ((Eye.y + _Below) / max(Eye.y - star.y, 1.0));
    clouds = vec3(seen.xz / _Extent * 0.5 + 0.5, min(min(Away(Uv1.xy, color), Away(Uv1.zw, color)), Away(Uv2.xy, color)) / 46.0);
#ifdef FAR
    clouds.xy *= vec2(textureSize(_CloudField, 0));
#endif
    gl_Position = ViewProjection * vec4(seen, 1);
}
#else
void main()
{
#ifdef FAR
    vec3 cloud = Light(texelFetch(_CloudField, ivec2(clouds.xy), 0).rgb);
#else
    vec3 cloud = Light(texture(_CloudField, clouds.xy).rgb);
#endif
    // Each pixel counts where the processor draws: this falls off nearly as exp(-clouds.z).
    float thick = dot(cloud, vec3(0.6, 0.5, 0.4));
    float near = max(1.0 - clouds.z * 0.22, 0.0);
    near *= near;
    near *= near;
    vec3 hue = own.rgb;
#ifdef CONTESTED
    // Bent twice, so that it flows and doesn't look like a pattern.
    vec2 bent = place + 26.0 * sin(place.yx * vec2(0.017, -0.021) + Time.x * vec2(0.21, 0.17));
    bent += 11.0 * sin(bent.yx * vec2(0.043, 0.051) - Time.x * vec2(0.3, 0.26));
    float wave = sin(dot(bent, vec2(0.026, 0.019)) - Time.x * 0.6);
    hue = mix(hue, rival, smoothstep(-0.15, 0.95, wave)) * (0.95 + 0.3 * sin(Time.x * 1.7));
#endif
    Pixel = vec4(cloud * (0.12 * own.a) + hue * (thick * (0.62 * own.a + 0.55 * near) + 0.085 * near + 0.012), 1);
}
#endif
