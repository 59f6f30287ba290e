// The space behind a body that its light doesn't reach. Each way into it adds one to the picture's alpha, each way out takes one.
#pragma queue 2490
#pragma blend Count
#pragma depth test
#pragma cull None

#ifdef VERTEX
uniform vec4 _shadowVolumeSource;           // the way to the light, or with a w of 1 its place
uniform float _shadowVolumeExtrudeBias;
uniform float _shadowVolumeExtrudeAmount;

void main()
{
    vec3 place = ToWorld(Position);
    vec3 way = normalize(_shadowVolumeSource.xyz - place * _shadowVolumeSource.w);
    place -= way * (dot(Turned(Normal), way) > 0.0 ? _shadowVolumeExtrudeBias : _shadowVolumeExtrudeAmount);
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
void main() { Pixel = vec4(0, 0, 0, gl_FrontFacing ? 1 : -1); }
#endif
