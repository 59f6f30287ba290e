// What is left of a picture above a brightness.
#pragma name Hidden/Brightpass
#pragma use pass

#ifdef FRAGMENT
uniform sampler2D _MainTex;
uniform float _Threshold;

void main()
{
    vec3 seen = texture(_MainTex, uv).rgb;
    float bright = max(seen.r, max(seen.g, seen.b));
    // A single glaring pixel would flicker.
    Pixel = vec4(min(seen * max(bright - _Threshold, 0.0) / max(bright, 0.001), vec3(8)), 1);
}
#endif
