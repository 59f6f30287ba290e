// A ball in space: where a pixel lies in the world and in the ball, and which way its surface looks.
varying vec3 place;
varying vec3 inside;
varying vec3 normal;

#ifdef VERTEX
void main()
{
    place = ToWorld(Position);
    inside = Position;
    normal = Turned(Position);
    gl_Position = ViewProjection * vec4(place, 1);
}
#endif
