// Covers the picture _MainTex, or the parts of it that a mesh holds, and tells where an edge runs: by a pixel and its four neighbours.
#ifdef VERTEX
#ifdef PARTS
void main() { gl_Position = vec4(Position.xy, 0, 1); }
#else
void main() { gl_Position = vec4(Corner(), 0, 1); }
#endif
#else
uniform sampler2D _MainTex;

vec3 own;
float middle, above, below, right, left, contrast;

float Brightness(vec3 seen) { return dot(seen, vec3(0.30, 0.59, 0.11)); }
float BrightnessAt(ivec2 at) { return Brightness(texelFetch(_MainTex, at, 0).rgb); }

bool IsEdge()
{
    ivec2 at = ivec2(gl_FragCoord.xy);
    own = texelFetch(_MainTex, at, 0).rgb;
    middle = Brightness(own);
    above = BrightnessAt(at + ivec2(0, 1));
    below = BrightnessAt(at - ivec2(0, 1));
    right = BrightnessAt(at + ivec2(1, 0));
    left = BrightnessAt(at - ivec2(1, 0));
    float high = max(middle, max(max(above, below), max(left, right)));
    contrast = high - min(middle, min(min(above, below), min(left, right)));
    return contrast >= max(0.05, high * 0.12);
}
#endif
