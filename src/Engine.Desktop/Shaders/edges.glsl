// Shows a picture as it is, and keeps "smooth" away from all but its edges: there the depth lies behind that pass.
// Where the processor draws, it then passes over the rest, which no "if" could make it do.
#pragma cull None
#pragma use edge

#ifdef FRAGMENT
void main()
{
    gl_FragDepth = IsEdge() ? 1.0 : 0.0;
    Pixel = vec4(own, 1);
}
#endif
