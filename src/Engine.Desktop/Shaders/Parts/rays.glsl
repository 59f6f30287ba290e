// What lies under x-rays, on models and on the interface.
#pragma value _BaseColor 0.10 0.32 0.52 1
#pragma value _RimColor 0.55 0.88 1.0 1
#pragma value _ScanlineColor 0.45 0.85 1.0 1
#pragma value _FresnelPower 2
#pragma value _PremultiplyFactor 0.5
#pragma value _TrembleSpeed 100
#pragma value _TrembleAmplitude 0.01

uniform float _TrembleSpeed;
uniform float _TrembleAmplitude;

// The picture shakes now and then.
float Tremble() { return sin(Time.x * _TrembleSpeed) * _TrembleAmplitude * step(0.82, fract(sin(floor(Time.x * 9.0) * 12.9898) * 43758.5453)); }

#ifdef FRAGMENT
uniform sampler2D _ScanlineTex;     // runs down the screen
uniform vec4 _ScanlineTex_ST;
uniform vec4 _BaseColor;
uniform vec4 _RimColor;
uniform vec4 _ScanlineColor;
uniform float _FresnelPower;
uniform float _PremultiplyFactor;   // how much of what lies behind is hidden

float Scanline()
{
    float row = gl_FragCoord.y * Screen.w;
    float fine = 0.72 + 0.28 * sin(row * _ScanlineTex_ST.y * 6.2832);
    float sweep = fract(row + Time.x * 0.22);
    return fine * texture(_ScanlineTex, vec2(0.5, fract(row * _ScanlineTex_ST.y))).r + smoothstep(0.94, 1.0, sweep) * 1.6;
}
#endif
