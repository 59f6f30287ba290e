// What circles a star of the galaxy's map, on a plate that lies on the map: from near one sees that there is a system. Each has its own.
#pragma queue 2710
#pragma blend Additive
#pragma depth test
#pragma cull None

varying vec4 color;
varying vec2 corner;
varying float seed;

#ifdef VERTEX
uniform float _ZoomScale;

void main()
{
    vec3 star = ToWorld(vec3(0));
    corner = Uv.xy * 2.0 - 1.0;
    seed = fract(sin(dot(star.xz, vec2(0.129898, 0.78233))) * 4375.85453);
    color = vec4(Tint.rgb, Tint.a * smoothstep(0.11, 0.03, _ZoomScale));
    gl_Position = color.a > 0.0 ? ViewProjection * vec4(ToWorld(Position), 1) : vec4(2, 2, 2, 1);
}
#else
void main()
{
    float far = length(corner);
    float pixel = fwidth(far);
    float turn = atan(corner.y, corner.x) / 6.2831853;
    float light = 0.0;
    for (int i = 0; i < 4; i++)
    {
        float own = fract(seed * (7.31 + float(i) * 3.17));
        float radius = 0.46 + float(i) * 0.15 + own * 0.07;
        // The planet draws its way after it.
        float at = fract(own * 9.0 + Time.x * 0.004 / radius);
        float behind = fract(at - turn);
        float line = smoothstep(pixel, 0.0, abs(far - radius));
        light += line * (0.22 + 0.5 * pow(1.0 - behind, 4.0));
        vec2 planet = vec2(cos(at * 6.2831853), sin(at * 6.2831853)) * radius;
        float size = 0.012 + 0.014 * fract(own * 5.0);
        light += 1.4 * smoothstep(size + pixel, size - pixel * 0.5, length(corner - planet));
    }

    Pixel = vec4(color.rgb * color.a * light, 1);
}
#endif
