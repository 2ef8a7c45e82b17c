uniform sampler2D original;

void main()
{
    pixel = texelFetch(original, ivec2(gl_FragCoord.xy), 0);
}
