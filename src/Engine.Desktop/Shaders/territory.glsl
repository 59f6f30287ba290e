// The space of an alliance on the galaxy's map. Where nobody has it nothing is drawn. Its clouds are those of the plate below (galaxy-clouds), which it
// covers: they have the owner's colour here, and light falls in from the border. While others fight for it (CONTESTED) theirs flows through.
// Uv: texels of the space and of its rivals. Uv1, Uv2: three times a border's texel and how far it is.
#pragma queue 2501
#pragma blend Additive
#pragma cull None
#pragma value _Fade 0
#pragma value _Below 256
#pragma value _Extent 4200

varying vec2 clouds;
varying vec4 own;
varying float near;
#ifdef CONTESTED
varying vec3 rival;
varying vec2 place;
#endif

#ifdef VERTEX
uniform sampler2D _MainTex;
uniform float _Below;
uniform float _Extent;

vec4 Look(float texel)
{
    int i = int(texel + 0.5), width = textureSize(_MainTex, 0).x;
    return texelFetch(_MainTex, ivec2(i % width, i / width), 0);
}

// Borders between two territories of one owner have his colour, and give no light.
float Away(vec2 border, vec4 color)
{
    vec4 look = Look(border.x);
    return look.a > 0.0 && distance(look.rgb, color.rgb) < 0.01 ? 1000.0 : border.y;
}

void main()
{
    vec4 color = Look(Uv.x);
    own = vec4(Light(color.rgb), color.a);
    near = exp(-min(min(Away(Uv1.xy, color), Away(Uv1.zw, color)), Away(Uv2.xy, color)) / 46.0);
    vec3 star = ToWorld(Position);
#ifdef CONTESTED
    rival = Light(Look(Uv.y).rgb);
    place = star.xz;
#endif

    // It stands among the stars, and is drawn onto the clouds behind them.
    vec3 seen = Eye.xyz + (star - Eye.xyz) * ((Eye.y + _Below) / max(Eye.y - star.y, 1.0));
    clouds = seen.xz / _Extent * 0.5 + 0.5;
    gl_Position = ViewProjection * vec4(seen, 1);
#ifndef CONTESTED
    if (color.a < 0.5)
        gl_Position = vec4(2, 2, 2, 1);
#endif
}
#else
uniform sampler2D _CloudField;
uniform float _Fade;

void main()
{
    vec3 cloud = Light(texture(_CloudField, clouds).rgb);
    float thick = dot(cloud, vec3(0.6, 0.5, 0.4));
    vec3 hue = own.rgb;
    float light = own.a;
#ifdef CONTESTED
    // Bent twice, so that it flows and doesn't look like a pattern.
    vec2 bent = place + 26.0 * sin(place.yx * vec2(0.017, -0.021) + Time.x * vec2(0.21, 0.17));
    bent += 11.0 * sin(bent.yx * vec2(0.043, 0.051) - Time.x * vec2(0.3, 0.26));
    float wave = sin(dot(bent, vec2(0.026, 0.019)) - Time.x * 0.6);
    hue = mix(hue * own.a, rival, smoothstep(-0.15, 0.95, wave));
    light = 0.95 + 0.3 * sin(Time.x * 1.7);
#endif
    float shown = smoothstep(0.0, 0.12, _Fade);
    Pixel = vec4(cloud * 0.12 * shown + hue * light * (thick * 0.62 * shown + near * (0.085 + 0.55 * thick) + 0.012), 1);
}
#endif
