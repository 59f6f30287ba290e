#ifdef FRAGMENT
// Pictures that go around a ball hold the six faces of a cube in three columns and two rows. Of its cell a face takes this share; the rest goes on beyond
// its edge, so that no seam shows.
const float FaceShare = 0.97;

// The way from a cube's middle through a point of one of its faces.
vec3 CubeDirection(int face, vec2 p)
{
    vec3 d = face == 0 ? vec3(1, -p.y, -p.x) : face == 1 ? vec3(-1, -p.y, p.x)
        : face == 2 ? vec3(p.x, 1, p.y) : face == 3 ? vec3(p.x, -1, -p.y)
        : face == 4 ? vec3(p.x, -p.y, 1) : vec3(-p.x, -p.y, -1);
    return normalize(d);
}

// The direction at a place of such a picture, from -1 to 1.
vec3 FromMap(vec2 at)
{
    vec2 place = (at * 0.5 + 0.5) * vec2(3, 2);
    ivec2 cell = ivec2(place);
    return CubeDirection(cell.x + cell.y * 3, (fract(place) * 2.0 - 1.0) / FaceShare);
}

uniform vec3 _Axis;

// From the pole's side: y is the axis that the ball turns around. A map is seen from above, and would show nothing but ice on upright ones.
vec3 FromPole(vec3 d)
{
    vec3 side = normalize(cross(_Axis, vec3(0.13, 0.11, -1.0)));
    return vec3(dot(d, side), dot(d, _Axis), dot(d, cross(side, _Axis)));
}

// The value at one and the same pixel of the four that the card draws together.
vec3 OfBlock(vec3 v)
{
    vec2 odd = mod(floor(gl_FragCoord.xy), 2.0);
    return v - dFdx(v) * odd.x * dFdx(odd.x) - dFdy(v) * odd.y * dFdy(odd.y);
}

// Where a direction lies on it, from 0 to 1. The card finds out from four pixels how small the picture is there: all of them take the same face, or it would
// believe that the whole map lies between two of them.
vec2 OnMap(vec3 d)
{
    vec3 one = OfBlock(d), a = abs(one);
    vec2 cell, p;
    if (a.x >= a.y && a.x >= a.z)
    {
        cell = vec2(one.x > 0.0 ? 0 : 1, 0);
        p = vec2(one.x > 0.0 ? -d.z : d.z, -d.y) / abs(d.x);
    }
    else if (a.y >= a.z)
    {
        cell = one.y > 0.0 ? vec2(2, 0) : vec2(0, 1);
        p = vec2(d.x, one.y > 0.0 ? d.z : -d.z) / abs(d.y);
    }
    else
    {
        cell = vec2(one.z > 0.0 ? 1 : 2, 1);
        p = vec2(one.z > 0.0 ? d.x : -d.x, -d.y) / abs(d.z);
    }
    // Where the ball curves away, the four may lie far apart.
    return (cell + clamp(p * FaceShare, -1.0, 1.0) * 0.5 + 0.5) / vec2(3, 2);
}
#endif
