// Stripes that run along, for what moves through a pipe.
uniform vec4 _BackgroundColour;
uniform vec4 _FlowColour;
uniform float _FlowTime;

void lay(vec3 n, vec2 p, vec2 blur, inout vec3 base, inout float wet, inout float depth)
{
    float stripe = smoothstep(0.35, 0.5, abs(fract(p.x + p.y - _FlowTime) - 0.5));
    base = mix(_BackgroundColour.rgb, _FlowColour.rgb, stripe);
    base *= base;
    depth = 1.0;
}
