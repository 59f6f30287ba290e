// Tongues of fire around a sun, on a square that always faces the camera. They rise and fall, and the higher they reach the more they have of their second colour.
#pragma name Hidden/Universe/Flare
#pragma queue 3001
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma use noise
#pragma value _Color 1 0.7 0.4
#pragma value _Color2 1 0.4 0.2
#pragma value _Contrast 4
#pragma value _Strength 2
#pragma value _Size 1.4

varying vec2 corner;

#ifdef VERTEX
uniform float _Size;

void main()
{
    corner = Position.xy * _Size;
    vec3 middle = vec3(PlaceX.w, PlaceY.w, PlaceZ.w);
    vec3 ahead = normalize(Eye.xyz - middle);
    vec3 right = normalize(cross(vec3(View[0].y, View[1].y, View[2].y), ahead));
    gl_Position = ViewProjection * vec4(middle + (right * corner.x + cross(ahead, right) * corner.y) * length(PlaceX.xyz), 1);
}
#else
uniform vec3 _Color;
uniform vec3 _Color2;
uniform float _Contrast;
uniform float _Strength;
uniform float _Size;

void main()
{
    float far = length(corner), above = far - 0.98;
    // Half of the square lies before the sun or beyond the highest tongue.
    if (above < 0.0 || far > _Size)
        discard;

    vec2 way = corner / far;
    way += vec2(-way.y, way.x) * above * 0.75;
    float broad = 0.5 + 0.28 * (sin(way.x * 5.3 + 2.0 * way.y + Time.x * 0.09) + sin(way.y * 6.1 - 1.7 * way.x - Time.x * 0.07));
    float fine = Noise(vec3(way * 9.0, Time.x * 0.16 - above * 5.0));
    float height = (0.06 + 0.75 * (_Size - 1.0) * smoothstep(0.3, 0.8, broad)) * (0.5 + fine);
    float tongue = pow(clamp(1.0 - above / height, 0.0, 1.0), 0.4 + 0.25 * _Contrast) * (0.35 + 1.1 * fine);
    vec3 color = mix(Light(_Color), Light(_Color2), clamp(above / height, 0.0, 1.0));
    Pixel = vec4(color * tongue * (0.6 + 0.3 * _Strength), 1);
}
#endif
