// A puff of smoke: it covers what is behind it, is lit from the sun's side, and has a ragged edge.
#pragma queue 3050
#pragma blend Alpha
#pragma use particle
#pragma use noise

#ifdef FRAGMENT
void main()
{
    float near = 1.0 - length(corner);
    float ragged = near + (Noise(vec3(corner * 2.6, color.r * 40.0)) - 0.5) * 0.8;
    float thick = smoothstep(0.0, 0.55, ragged) * smoothstep(0.0, 0.2, near);
    float lit = 0.7 + 0.5 * dot(corner, normalize((View * vec4(Sun.xyz, 0)).xy + 1e-4));
    Pixel = vec4(color.rgb * (SunLight.rgb * lit * 0.9 + Ambient.rgb * 2.0), color.a * thick);
}
#endif
