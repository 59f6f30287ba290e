// The glow of a planet's air outside its edge, on a sphere of radius 1.25 around one of radius 1. Its far side is drawn, as most
// of that is hidden by the planet and costs nothing.
#pragma queue 3000
#pragma blend Additive
#pragma depth test
#pragma cull Front
#pragma value _Air 0.30 0.56 0.95 1
#pragma value _Thickness 0.026

varying vec3 place;
varying vec4 body;

#ifdef VERTEX
void main()
{
    place = ToWorld(Position);
    body = vec4(PlaceX.w, PlaceY.w, PlaceZ.w, length(PlaceX.xyz) / 1.25);
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform vec4 _Air;
uniform float _Thickness;

void main()
{
    vec3 ray = normalize(place - Eye.xyz);
    vec3 center = body.xyz - Eye.xyz;
    vec3 nearest = ray * dot(ray, center) - center;
    float above = (length(nearest) / body.w - 1.0);
    // It ends softly below the edge too, where the ground's own haze takes over.
    float density = exp(-max(above, 0.0) / _Thickness) * smoothstep(-0.012, 0.002, above);
    float day = smoothstep(-0.35, 0.55, dot(normalize(nearest), Sun.xyz));
    density *= smoothstep(0.235, 0.12, above);
    Pixel = vec4(_Air.rgb * SunLight.rgb * density * day * 0.62, _Air.a);
}
#endif
