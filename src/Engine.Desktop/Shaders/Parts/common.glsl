// Stands before every shader. Colours are linear light; textures and materials hold them as seen, squared by Light().
layout(std140) uniform Frame
{
    mat4 ViewProjection;
    mat4 View;
    mat4 ClipToWorld;   // without the camera's place: a point of the far plane becomes a direction
    vec4 Eye;
    vec4 Sun;           // the way to it
    vec4 SunLight;
    vec4 Ambient;
    vec4 Time;          // seconds, last frame's length
    vec4 Screen;        // width, height, and one by each
    vec4 LampPlace[4];  // w is the range
    vec4 LampLight[4];
};

// What an eye that looks into the sun still sees of its light; 0 where nobody does.
uniform float _SunLightAdaptation;
float Adapted() { return _SunLightAdaptation > 0.0 ? _SunLightAdaptation : 1.0; }

vec3 Light(vec3 seen) { return seen * seen; }
vec3 Seen(vec3 light) { return sqrt(max(light, 0.0)); }

#ifdef VERTEX
#define varying out
layout(location = 0) in vec3 Position;
layout(location = 1) in vec3 Normal;
layout(location = 2) in vec4 Tangent;
layout(location = 3) in vec4 Color;
layout(location = 4) in vec4 Uv;
layout(location = 5) in vec4 Uv1;
layout(location = 6) in vec4 Uv2;
layout(location = 7) in vec4 Uv3;
layout(location = 8) in vec4 PlaceX;
layout(location = 9) in vec4 PlaceY;
layout(location = 10) in vec4 PlaceZ;
layout(location = 11) in vec4 Tint;

vec3 ToWorld(vec3 p) { return vec3(dot(PlaceX, vec4(p, 1)), dot(PlaceY, vec4(p, 1)), dot(PlaceZ, vec4(p, 1))); }
vec3 Turned(vec3 v) { return vec3(dot(PlaceX.xyz, v), dot(PlaceY.xyz, v), dot(PlaceZ.xyz, v)); }

// For full-screen passes: one triangle that covers all.
vec2 Corner() { return vec2((gl_VertexID & 1) * 4 - 1, (gl_VertexID >> 1) * 4 - 1); }
#endif

#ifdef FRAGMENT
#define varying in
layout(location = 0) out vec4 Pixel;
#endif
