// A planet near by: ground, clouds, the sea's shine, lights on the night side and air over its edge.
#pragma use cube
#pragma value _Air 0.30 0.56 0.95 1
#pragma value _NightLights 1.0 0.72 0.36 1

varying vec3 place;
varying vec3 inside;
varying vec3 turnX;
varying vec3 turnY;
varying vec3 turnZ;

#ifdef VERTEX
void main()
{
    place = ToWorld(Position);
    inside = Position;
    float size = length(PlaceX.xyz);
    turnX = PlaceX.xyz / size;
    turnY = PlaceY.xyz / size;
    turnZ = PlaceZ.xyz / size;
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform sampler2D _MainTex;
uniform sampler2D _Relief;
uniform vec4 _Air;
uniform vec4 _NightLights;

vec3 Turned(vec3 v) { return vec3(dot(turnX, v), dot(turnY, v), dot(turnZ, v)); }

void main()
{
    vec2 at = OnMap(inside);
    vec4 ground = texture(_MainTex, at);
    vec4 relief = texture(_Relief, at);
    vec3 round = Turned(normalize(inside));
    vec3 normal = normalize(Turned(relief.xyz * 2.0 - 1.0));
    vec3 view = normalize(Eye.xyz - place);
    vec3 sun = Sun.xyz;

    float height = dot(round, sun);
    float cloud = relief.w;
    float lit = max(dot(mix(normal, round, cloud * 0.7), sun), 0.0) * smoothstep(-0.02, 0.16, height);
    // Low light has a long way through the air, and loses its blue there.
    vec3 light = SunLight.rgb * lit * mix(vec3(1.0, 0.48, 0.24), vec3(1.0), smoothstep(0.0, 0.32, height));

    vec3 color = mix(Light(ground.rgb), vec3(0.82, 0.86, 0.90), cloud);
    vec3 sum = color * (light + Ambient.rgb);

    float wet = (1.0 - smoothstep(0.0, 0.45, ground.a)) * (1.0 - cloud);
    float shine = pow(max(dot(normalize(sun + view), normalize(mix(round, normal, 0.5))), 0.0), 90.0);
    sum += wet * shine * light * 0.3;

    float people = smoothstep(0.6, 1.0, ground.a) * smoothstep(0.06, -0.14, height) * (1.0 - cloud * 0.8);
    sum += _NightLights.rgb * _NightLights.a * people * 1.6;

    float edge = 1.0 - max(dot(round, view), 0.0);
    float day = smoothstep(-0.30, 0.45, height);
    float haze = 0.06 + 0.94 * edge * edge * edge;
    sum = mix(sum, _Air.rgb * SunLight.rgb * 0.55, clamp(haze * day * _Air.a * 0.85, 0.0, 1.0));
    Pixel = vec4(sum, 1);
}
#endif
