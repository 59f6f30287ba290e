// The clouds behind a star system. The corners of the sphere carry their colours, a picture that is painted once their shape. On a system's map
// the picture stands still behind the screen and only moves a little with the map, and a second time, fainter and from another place, moves twice as far.
#pragma name Hidden/Universe/Backdrop
#pragma queue 1000
#pragma depth test
#pragma cull None

varying vec3 color;
varying vec3 way;

#ifdef VERTEX
void main()
{
    way = ToWorld(Position) - Eye.xyz;
    color = Color.rgb;
    gl_Position = ViewProjection * vec4(way + Eye.xyz, 1);
    gl_Position.z = gl_Position.w * 0.99999;
}
#else
uniform sampler2D _MultiTex;
uniform vec4 _MultiTex_ST;
uniform vec4 _ExtraTex_ST;
uniform float _ExtraTexBrightness;

void main()
{
#ifdef BACKDROP_SYSTEM_VIEW
    // As wide as a common window shows it, whatever the shape of this one: stretched clouds look like smears.
    vec2 shape = vec2(1.0, 16.0 / 9.0);
    vec2 at = (gl_FragCoord.xy - 0.5 * Screen.xy) * shape * (0.8 / max(Screen.x, Screen.y * shape.y)) + 0.5 + _MultiTex_ST.zw;
#else
    vec3 d = normalize(way);
    vec2 at = d.xz / (1.0 + abs(d.y)) * 0.5 + 0.5;
#endif
    vec4 cloud = texture(_MultiTex, at);
#ifdef BACKDROP_SYSTEM_VIEW
    vec4 extra = texture(_MultiTex, at - _MultiTex_ST.zw + _ExtraTex_ST.zw) * 0.3 * _ExtraTexBrightness;
    cloud += extra * (1.0 - cloud.a);
#endif
    // Thick clouds have the colour of the place, thin ones are cool, and between them it is dark, so that ships and labels stand out.
    vec3 hue = Light(color);
    // Dark places gain the most.
    float bright = dot(hue, vec3(0.3, 0.5, 0.2));
#ifdef BACKDROP_SYSTEM_VIEW
    // Where all three colours of a sky are strong, they would outshine the ships.
    hue *= min(1.0, 0.12 + 0.08 / bright);
    bright = dot(hue, vec3(0.3, 0.5, 0.2));
#endif
    vec3 cool = max(0.6 * bright / (0.35 + bright), 0.08) * vec3(0.45, 0.85, 1.7);
    float thick = cloud.a * cloud.a;
    Pixel = vec4(cool * (0.055 + 1.05 * (cloud.a - thick)) + hue * 1.3 * thick + Light(cloud.rgb), 1);
}
#endif
