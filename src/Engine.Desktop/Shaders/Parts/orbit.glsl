// The ways of the planets around a star of the galaxy's map. Each star has its own, told by its place.
#ifdef VERTEX
uniform float _ZoomScale;

// Only from near.
float SystemLight() { return smoothstep(0.11, 0.03, _ZoomScale); }

float SeedOf(vec3 star) { return fract(sin(dot(star.xz, vec2(0.129898, 0.78233))) * 4375.85453); }

float DiceOf(float seed, float planet) { return fract(seed * (7.31 + planet * 3.17)); }

// How far away the planet circles, as a share of the plate that lies around the star, and how much of its turn it has behind it.
vec2 Orbit(float seed, float planet)
{
    float dice = DiceOf(seed, planet);
    // The star's name stands between the first and the others.
    float radius = (planet < 0.5 ? 0.37 : 0.48 + planet * 0.155) + dice * 0.04;
    return vec2(radius, fract(dice * 9.0 + Time.x * 0.004 / radius));
}
#endif
