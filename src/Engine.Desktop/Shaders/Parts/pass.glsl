// Covers a whole picture: uv runs across it from 0 to 1, and at from -1 to 1.
#pragma depth none
#pragma cull None

varying vec2 uv;
varying vec2 at;

#ifdef VERTEX
void main()
{
    at = Corner();
    uv = at * 0.5 + 0.5;
    gl_Position = vec4(at, 0, 1);
}
#endif
