// The planets on those ways: round on the screen however the map lies, and bright where they look at their star. Each quad shows one;
// Uv.z tells which.
#pragma queue 2720
#pragma blend Premultiplied
#pragma depth test
#pragma cull None
#pragma use orbit
#pragma use noise

varying vec2 corner;
varying vec3 star;
varying vec4 low;       // a is the light of all
varying vec4 high;      // a tells apart what has bands, 1, from what has land
varying vec3 air;
varying vec3 shape;     // the ball's share of the quad, the quad's of the plate, and the dice

#ifdef VERTEX
void main()
{
    vec3 middle = ToWorld(vec3(0));
    float seed = SeedOf(middle), dice = DiceOf(seed, Uv.z + 4.0), light = Tint.a * SystemLight();
    if (light <= 0.0)
    {
        gl_Position = vec4(2, 2, 2, 1);
        return;
    }

    vec2 orbit = Orbit(seed, Uv.z);
    float at = orbit.y * 6.2831853;
    vec3 place = ToWorld(vec3(cos(at), 0, sin(at)) * orbit.x);

    // Small ones near the star and giants far from it, and no two alike.
    int kind = Uv.z < 0.5 ? 0 : Uv.z < 1.5 ? 1 : 2 + int(mod(Uv.z + floor(seed * 2.0), 2.0));
    if (kind == 0)      // dust, or rock
    {
        bool isRock = dice < 0.4;
        low.rgb = isRock ? vec3(0.36, 0.33, 0.38) : vec3(0.50, 0.22, 0.14);
        high = vec4(isRock ? vec3(0.80, 0.76, 0.74) : vec3(0.92, 0.56, 0.34), 0);
        air = isRock ? vec3(0.7, 0.72, 0.8) : vec3(1.0, 0.66, 0.46);
        shape = vec3(0.84, 0.052, dice);
    }
    else if (kind == 1) // sea and land
    {
        low.rgb = vec3(0.10, 0.33, 0.66);
        high = vec4(mix(vec3(0.42, 0.62, 0.34), vec3(0.78, 0.68, 0.46), dice), 0);
        air = vec3(0.45, 0.72, 1.0);
        shape = vec3(0.84, 0.066, dice);
    }
    else if (kind == 2) // a giant with a ring
    {
        low.rgb = vec3(0.72, 0.50, 0.30);
        high = vec4(0.96, 0.84, 0.62, 1);
        air = vec3(1.0, 0.86, 0.62);
        shape = vec3(0.42, 0.185, dice);
    }
    else                // a giant of ice
    {
        low.rgb = mix(vec3(0.22, 0.52, 0.62), vec3(0.36, 0.34, 0.66), dice);
        high = vec4(mix(vec3(0.62, 0.90, 0.92), vec3(0.78, 0.76, 0.98), dice), 1);
        air = vec3(0.60, 0.85, 1.0);
        shape = vec3(0.84, 0.084, dice);
    }

    low.a = light;
    corner = Uv.xy * 2.0 - 1.0;
    // What is between the star and the eye would show its dark side alone.
    star = mat3(View) * normalize(middle - place);
    star = normalize(vec3(star.xy, max(star.z, 0.0) + 0.35));
    vec3 right = vec3(View[0][0], View[1][0], View[2][0]) * length(Turned(vec3(1, 0, 0))) * shape.y;
    vec4 on = ViewProjection * vec4(place, 1), edge = ViewProjection * vec4(place + right, 1);
    on.xy += corner * length((edge.xy / edge.w - on.xy / on.w) * Screen.xy) * Screen.zw * on.w;
    gl_Position = on;
}
#else
const float Lean = 0.4;

void main()
{
    vec2 on = corner / shape.x;
    float far = length(on), pixel = fwidth(far);
    vec3 normal = vec3(on, sqrt(max(1.0 - far * far, 0.0)));
    float solid = smoothstep(1.0 + pixel * 0.5, 1.0 - pixel * 0.5, far);

    // It leans, and turns around its axis.
    float c = cos(Lean), s = sin(Lean);
    vec3 ground = vec3(normal.x * c + normal.y * s, normal.y * c - normal.x * s, normal.z);
    float cloudy = Cloudy(ground * vec3(1.7, mix(1.7, 4.0, high.a), 1.7) + vec3(Time.x * 0.01, shape.z * 40.0, 0), 3);
    float band = 0.5 + 0.5 * sin(ground.y * 11.0 + cloudy * 5.0 + shape.z * 9.0);
    vec3 surface = Light(mix(low.rgb, high.rgb, mix(smoothstep(0.40, 0.50, cloudy), band, high.a)));

    float lit = dot(normal, star);
    float day = smoothstep(-0.12, 0.75, lit);
    float rim = 1.0 - normal.z;
    vec3 light = surface * (0.035 + 1.7 * day) + Light(air) * rim * rim * rim * smoothstep(-0.3, 0.6, lit) * 1.1;

    // The air beyond its edge only shines.
    float glow = exp(-max(far - 1.0, 0.0) * 14.0) * (1.0 - solid) * smoothstep(-0.4, 1.0, dot(on / max(far, 0.001), star.xy)) * 0.35 * smoothstep(1.0, 0.8, length(corner));
    vec4 sum = vec4(light * solid + Light(air) * glow, solid);

    // The ring lies around the middle of the ball, and half of it behind that.
    vec2 flat_ = vec2(on.x * c + on.y * s, (on.y * c - on.x * s) / 0.3);
    float out_ = length(flat_), edge = fwidth(out_);
    float ring = smoothstep(1.35, 1.35 + edge, out_) * smoothstep(2.25, 2.25 - edge, out_) * step(shape.x, 0.5);
    ring *= (0.75 - 0.5 * smoothstep(0.06 + edge, 0.0, abs(out_ - 1.85))) * mix(1.0, 1.0 - solid, step(0.0, flat_.y));
    sum = mix(sum, vec4(Light(high.rgb) * 0.9, 1), ring * 0.8);
    Pixel = sum * low.a;
}
#endif
