// Shows what the depths tell of each point: where it faces, how far it is, or where in its cell it lies.
void main()
{
#if defined(NORMALS)
    pixel = vec4(normalAt(worldHere()) * 0.5 + 0.5, 1.0);
#elif defined(DEPTHS)
    pixel = vec4(vec3(exp2(-depthHere() / 16.0)), 1.0);
#else
    pixel = vec4(fract(worldHere() + 0.5), 1.0);
#endif
}
