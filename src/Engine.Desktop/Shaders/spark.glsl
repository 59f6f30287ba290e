// A round glow for particles, brightest in its middle.
#pragma queue 3100
#pragma blend Additive
#pragma use particle

#ifdef FRAGMENT
void main()
{
    float near = max(1.0 - dot(corner, corner), 0.0);
    Pixel = vec4(color.rgb * (near * near + 0.6 * pow(near, 12.0)), color.a);
}
#endif
