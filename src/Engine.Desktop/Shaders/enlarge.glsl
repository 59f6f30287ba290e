// Stretches a picture over a larger one. Software renderers know a rectangle of two triangles that shows nothing but a picture, and draw it
// four times as fast as any other shader.
#pragma depth none
#pragma cull None

varying vec2 uv;

#ifdef VERTEX
void main()
{
    int corner = gl_VertexID < 3 ? gl_VertexID : 6 - gl_VertexID;
    uv = vec2(corner & 1, corner >> 1);
    gl_Position = vec4(uv * 2.0 - 1.0, 0, 1);
}
#else
uniform sampler2D _MainTex;

void main() { Pixel = texture(_MainTex, uv); }
#endif
