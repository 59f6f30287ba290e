// A ring of light for particles, sharp outside and soft inside.
#pragma queue 3100
#pragma blend Additive
#pragma use particle

#ifdef FRAGMENT
void main()
{
    float far = length(corner);
    float ring = smoothstep(1.0, 0.93, far) * pow(clamp(far, 0.0, 1.0), 7.0);
    Pixel = vec4(color.rgb * ring, color.a);
}
#endif
