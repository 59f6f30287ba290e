// Copies a picture whose alpha holds the brightness, and keeps "smooth" away from all but its edges: there the depth lies behind that pass.
// Where the processor draws, it then passes over the rest, which no "if" could make it do.
#pragma cull None

#ifdef VERTEX
void main() { gl_Position = vec4(Corner(), 0, 1); }
#else
uniform sampler2D _MainTex;

void main()
{
    ivec2 at = ivec2(gl_FragCoord.xy);
    vec4 own = texelFetch(_MainTex, at, 0);
    float above = texelFetch(_MainTex, at + ivec2(0, 1), 0).a, below = texelFetch(_MainTex, at - ivec2(0, 1), 0).a;
    float right = texelFetch(_MainTex, at + ivec2(1, 0), 0).a, left = texelFetch(_MainTex, at - ivec2(1, 0), 0).a;
    float low = min(own.a, min(min(above, below), min(left, right))), high = max(own.a, max(max(above, below), max(left, right)));
    Pixel = vec4(own.rgb, 1);
    gl_FragDepth = step(max(0.05, high * 0.12), high - low);
}
#endif
