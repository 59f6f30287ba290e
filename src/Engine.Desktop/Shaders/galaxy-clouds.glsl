// A picture of clouds on a plate below the galaxy's map. _Fade is 0 where the camera is too low for them, and 1 where it is as high as it gets.
#pragma queue 2502
#pragma blend Additive
#pragma depth test
#pragma cull None
#pragma value _Fade 0
#pragma value _Strength 0.34

varying vec2 uv;
flat varying float strength;

#ifdef VERTEX
uniform float _Fade;
uniform float _Strength;

void main()
{
    uv = Uv.xy;
    strength = _Strength * smoothstep(0.0, 0.12, _Fade);
    gl_Position = ViewProjection * vec4(ToWorld(Position), 1);
}
#else
uniform sampler2D _MainTex;

void main() { Pixel = vec4(Light(texture(_MainTex, uv).rgb) * strength, 1); }
#endif
