// Covers the picture _MainTex, whose alpha holds the brightness, and tells where an edge runs: by a pixel and its four neighbours.
#ifdef VERTEX
void main() { gl_Position = vec4(Corner(), 0, 1); }
#else
uniform sampler2D _MainTex;

vec4 own;
float above, below, right, left, contrast;

bool IsEdge()
{
    ivec2 at = ivec2(gl_FragCoord.xy);
    own = texelFetch(_MainTex, at, 0);
    above = texelFetch(_MainTex, at + ivec2(0, 1), 0).a;
    below = texelFetch(_MainTex, at - ivec2(0, 1), 0).a;
    right = texelFetch(_MainTex, at + ivec2(1, 0), 0).a;
    left = texelFetch(_MainTex, at - ivec2(1, 0), 0).a;
    float high = max(own.a, max(max(above, below), max(left, right)));
    contrast = high - min(own.a, min(min(above, below), min(left, right)));
    return contrast >= max(0.05, high * 0.12);
}
#endif
