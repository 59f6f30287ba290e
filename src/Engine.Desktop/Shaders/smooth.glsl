// Takes the steps out of edges: looks along an edge for the ends of its step, and takes in as much of the other side as the step
// lacks here. "edges" may have told by the depth where there are any.
#pragma depth test
#pragma cull None
#pragma use edge

#ifdef FRAGMENT
void main()
{
    bool isEdge = IsEdge();
    Pixel = vec4(own, 1);
    if (!isEdge)
    {
        return;
    }

    bool lies = abs(above + below - 2.0 * middle) >= abs(left + right - 2.0 * middle);
    vec2 one = lies ? vec2(above, below) : vec2(right, left);
    bool isAhead = abs(one.x - middle) >= abs(one.y - middle);
    float other = isAhead ? one.x : one.y;
    vec2 across = (lies ? vec2(0, 1) : vec2(1, 0)) * (isAhead ? 1.0 : -1.0);
    vec2 along = abs(across.yx);

    // On the border of both rows the brightness is their mean, until the edge turns.
    vec2 pixel = 1.0 / vec2(textureSize(_MainTex, 0));
    vec2 border = gl_FragCoord.xy + across * 0.5;
    float mean = (middle + other) * 0.5, turn = abs(other - middle) * 0.25;
    vec2 reach = vec2(8.0), end = vec2(0.0);
    const float steps[5] = float[](1.0, 2.0, 3.5, 5.5, 8.0);
    for (int i = 4; i >= 0; i--)
    {
        vec2 there = vec2(Brightness(texture(_MainTex, (border + along * steps[i]) * pixel).rgb), Brightness(texture(_MainTex, (border - along * steps[i]) * pixel).rgb)) - mean;
        bvec2 turns = greaterThanEqual(abs(there), vec2(turn));
        reach = vec2(turns.x ? steps[i] : reach.x, turns.y ? steps[i] : reach.y);
        end = vec2(turns.x ? there.x : end.x, turns.y ? there.y : end.y);
    }

    float nearest = reach.x < reach.y ? end.x : end.y;
    float share = (nearest < 0.0) != (middle < mean) ? 0.5 - min(reach.x, reach.y) / (reach.x + reach.y) : 0.0;
    float alone = abs((above + below + left + right) * 0.25 - middle) / contrast;
    share = max(share, alone * alone * 0.35);
    Pixel.rgb = texture(_MainTex, (gl_FragCoord.xy + across * share) * pixel).rgb;
}
#endif
