// What an element of the interface shows of its rectangle, with the corners that it has: in uv.zw the way from the middle.
varying vec4 uv;
flat varying vec2 halfSize;     // 0 where there is no shape
flat varying vec4 corners;

#ifdef FRAGMENT
float Shape()
{
    if (halfSize.x <= 0.0)
        return 1.0;
    float radius = uv.z < 0.0 ? (uv.w > 0.0 ? corners.x : corners.w) : (uv.w > 0.0 ? corners.y : corners.z);
    vec2 q = abs(uv.zw) - halfSize + radius;
    float distance = length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
    return clamp(0.5 - distance / fwidth(distance), 0.0, 1.0);
}
#endif
