// Lines and trails: a bright thread in a soft band. Uv.y runs across it.
#pragma queue 3100
#pragma blend Additive
#pragma use particle

#ifdef FRAGMENT
void main()
{
    float near = 1.0 - abs(corner.y);
    Pixel = vec4(color.rgb * (near * near * 0.55 + smoothstep(0.55, 0.95, near)), color.a);
}
#endif
