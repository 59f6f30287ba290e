// The user interface: colour times picture times shape. Uv3.x is the atlas page, Uv3.y 1 without a picture, Uv3.z 1 for a picture
// that is multiplied by its alpha already.
#pragma queue 4000
#pragma blend Premultiplied
#pragma depth none
#pragma cull None

varying vec4 color;
varying vec4 uv;
varying vec4 shape;
flat varying vec4 corners;
flat varying vec4 kind;

#ifdef VERTEX
void main()
{
    color = Color;
    uv = Uv;
    shape = Uv1;
    corners = Uv2;
    kind = Uv3;
    gl_Position = ViewProjection * vec4(Position.xy, 0, 1);
}
#else
#ifdef PICTURE
uniform sampler2D _MainTex;
#else
uniform sampler2DArray _Atlas;
#endif

float Shape()
{
    float radius = uv.z < 0.0 ? (uv.w > 0.0 ? corners.x : corners.w) : (uv.w > 0.0 ? corners.y : corners.z);
    vec2 q = abs(uv.zw) - shape.xy + radius;
    float distance = length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
    float edge = max(shape.z, fwidth(distance));
    float inside = clamp(0.5 - distance / edge, 0.0, 1.0);
    if (shape.z > 0.0)
        inside = inside * inside * (3.0 - 2.0 * inside);
    return shape.w > 0.0 ? inside * clamp(0.5 + (distance + shape.w) / edge, 0.0, 1.0) : inside;
}

void main()
{
#ifdef PICTURE
    vec4 texel = texture(_MainTex, uv.xy);
    texel.rgb *= kind.z > 0.5 ? 1.0 : texel.a;
    vec4 c = kind.y > 0.5 ? vec4(1) : texel;
#else
#ifdef SMOOTH
    float ink = texture(_Atlas, vec3(uv.xy, kind.x)).r;
#else
    float ink = texelFetch(_Atlas, ivec3(uv.xy * vec2(textureSize(_Atlas, 0).xy), kind.x), 0).r;
#endif
    vec4 c = vec4(kind.y > 0.5 ? 1.0 : ink);
#endif
    c *= vec4(color.rgb, 1) * color.a;
    Pixel = shape.x > 0.0 ? c * Shape() : c;
}
#endif
