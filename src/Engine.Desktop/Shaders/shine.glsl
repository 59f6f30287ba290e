// A band of light that crosses a graphic. A ShineUIEffect packs its numbers into Uv1.xy, as all such graphics share one material; Uv1.z is how far a
// corner lies on the band's way, and Uv3.xy half the size of a shape with the radii of Uv2.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None
#pragma use rounded

varying vec4 color;
varying float along;
flat varying vec2 numbers;

#ifdef VERTEX
void main()
{
    color = Color;
    uv = Uv;
    along = Uv1.z;
    numbers = Uv1.xy;
    halfSize = Uv3.xy;
    corners = Uv2;
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
}
#else
uniform sampler2D _MainTex;

void main()
{
    float softness = mod(floor(numbers.x / 64.0), 64.0) / 63.0;
    float width = max(mod(floor(numbers.x / 4096.0), 64.0) / 63.0, 0.001);
    float brightness = floor(numbers.x / 262144.0) / 63.0;
    float location = mod(numbers.y, 4096.0) / 4095.0;
    float highlight = floor(numbers.y / 4096.0) / 4095.0;

    // At 0 and 1 the band lies just outside.
    float middle = mix(-width, 1.0 + width, location);
    float near = max(1.0 - abs(along - middle) / width, 0.0);
    float light = smoothstep(0.0, max(softness, 0.01), near) * brightness;
    float shown = texture(_MainTex, uv.xy).a * Shape() * color.a;
    Pixel = vec4(mix(color.rgb, vec3(1), highlight * light * near) * light * shown, 0);
}
#endif
