// A mesh that is nothing but its own light, so no lamp and no shadow is worked out. A look() from Shining/ is put before
// this file: it answers a colour as the screen shows it, and an opacity.
in vec3 normal;
in vec3 toEye;
in vec3 shine;
out vec4 pixel;
uniform vec4 paint;         // the material's colour; those of the mesh don't count

void main()
{
    float glow = 0.0;
    vec4 seen = look(abs(dot(normalize(normal), normalize(toEye))), paint, glow);
    if (seen.a <= 0.0)
        discard;
    seen.rgb = mix(seen.rgb, vec3(dot(seen.rgb, vec3(0.3, 0.6, 0.1))), grey) * min(brightness, 1.0) * sqrt(shine.z);
    // What is left open in a solid spreads its light in the end.
    pixel = paint.a < 0.999 ? vec4(seen.rgb, 1.0) * seen.a : vec4(seen.rgb, 1.0 - glow);
}
