// A cloud in space, made of seven sheets through its middle. Each has a turn of its own, and shows only where one doesn't look along it.
#pragma queue 3050
#pragma blend Additive
#pragma depth test
#pragma cull Front
#pragma use noise
#pragma value _Color 0.35 0.55 0.95 1
#pragma value _Deep 0.55 0.20 0.45 1

varying vec3 place;
flat varying vec4 ball;

#ifdef VERTEX
void main()
{
    place = ToWorld(Position);
    ball = vec4(ToWorld(vec3(0)), length(Turned(vec3(1, 0, 0))));
    gl_Position = ViewProjection * vec4(place, 1);
}
#else
uniform vec4 _Color;
uniform vec4 _Deep;
uniform mat4 _RotationMatrix0;
uniform mat4 _RotationMatrix1;
uniform mat4 _RotationMatrix2;
uniform mat4 _RotationMatrix3;
uniform mat4 _RotationMatrix4;
uniform mat4 _RotationMatrix5;
uniform mat4 _RotationMatrix6;
uniform vec4 _Normal0;
uniform vec4 _Normal1;
uniform vec4 _Normal2;
uniform vec4 _Normal3;
uniform vec4 _Normal4;
uniform vec4 _Normal5;
uniform vec4 _Normal6;

vec3 Sheet(vec3 way, mat4 turn, vec3 normal, float number)
{
    float slope = dot(way, normal);
    float far = dot(ball.xyz - Eye.xyz, normal) / (abs(slope) < 1e-3 ? 1e-3 : slope);
    vec3 on = (Eye.xyz + way * far - ball.xyz) / ball.w;
    float fall = max(1.0 - dot(on, on), 0.0);
    if (fall <= 0.0 || far <= 0.0)
        return vec3(0);
    vec2 at = (transpose(mat3(turn)) * on).xy;
    float cloud = smoothstep(0.38, 0.85, Cloudy(vec3(at * 2.6, number * 5.3 + Time.x * 0.03), 4));
    return mix(Light(_Deep.rgb), Light(_Color.rgb), cloud) * cloud * fall * fall * smoothstep(0.05, 0.5, abs(slope));
}

void main()
{
    vec3 way = normalize(place - Eye.xyz);
    vec3 sum = Sheet(way, _RotationMatrix0, _Normal0.xyz, 0.0) + Sheet(way, _RotationMatrix1, _Normal1.xyz, 1.0)
        + Sheet(way, _RotationMatrix2, _Normal2.xyz, 2.0) + Sheet(way, _RotationMatrix3, _Normal3.xyz, 3.0)
        + Sheet(way, _RotationMatrix4, _Normal4.xyz, 4.0) + Sheet(way, _RotationMatrix5, _Normal5.xyz, 5.0)
        + Sheet(way, _RotationMatrix6, _Normal6.xyz, 6.0);
    Pixel = vec4(sum * 0.8, 1);
}
#endif
