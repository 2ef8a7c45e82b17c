// Lays a mask over a picture; with SPARES, not where a second one is white.
uniform sampler2D _PreEffectTex;
uniform sampler2D _MaskTex;
uniform sampler2D _StencilMask;

void main()
{
    vec4 before = texelFetch(_PreEffectTex, ivec2(gl_FragCoord.xy), 0), mask = textureLod(_MaskTex, place, 0.0);
#ifdef SPARES
    mask *= 1.0 - texelFetch(_StencilMask, ivec2(gl_FragCoord.xy), 0).r;
#endif
    pixel = vec4(before.rgb * (1.0 - mask.a) + mask.rgb, before.a);
}
