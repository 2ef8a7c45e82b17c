// Shared by all shaders that colour the world.
uniform float grey;         // 0 in full colour, 1 without any
uniform float brightness;

in vec3 rest;               // for patterns: the place on the mesh
uniform vec2 offset;        // and how far the material shifts them
float patternGlow = 0.0;    // a pattern may let a place shine by itself
uniform sampler2D noise;    // clouds, other clouds, grain, veins

// 1 up to an edge, and from there down to 0 over this width: smoothstep() itself may not run backward.
float upTo(float edge, float width, float x) { return 1.0 - smoothstep(edge, edge + width, x); }

// 0 in a groove of this half width around whole numbers, 1 beside it; it fades out where it is finer than a pixel.
float groove(vec2 p, vec2 blur, float halfWidth)
{
    vec2 away = 0.5 - abs(fract(p) - 0.5);
    vec2 open = smoothstep(halfWidth - blur * 0.5, halfWidth + blur, away);
    return min(open.x, open.y);
}
