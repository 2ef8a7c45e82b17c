// Matrices are multiplied as in the engine: vertex first.
// What can be is worked out here and not for each pixel, where without a graphics card even reading a uniform is dear.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec2 vertexShine;
uniform mat4 toPicture;
uniform float swell;        // how far the surface is pushed outward, for outlines
uniform vec3 eye;
uniform vec4 paint;
uniform vec2 gloss;         // gloss and glow of the material
uniform float seen;         // 1 in full view, less in the fog; in a chunk the colours' opacity says it for each mesh
uniform vec3 sky;           // where the light from above goes
uniform mat4 toSky;
uniform mat4 toCorners;
out vec3 position;
out vec3 normal;
out vec3 toEye;
out vec4 colour;
out vec3 shine;             // gloss, glow, how much is seen
out vec4 underSky;          // the place in the shadow map, and how far it faces the light above
out vec2 amongCorners;
out vec3 inPicture;
out vec3 rest;              // the place on the mesh, which doesn't swim when the figure moves

#ifdef SKINNED
layout(location = 4) in vec4 vertexBones;
layout(location = 5) in vec4 vertexWeights;
uniform mat4 bones[32];
#else
uniform mat4 model;
#endif

void main()
{
#ifdef SKINNED
    mat4 place = bones[int(vertexBones.x)] * vertexWeights.x + bones[int(vertexBones.y)] * vertexWeights.y
        + bones[int(vertexBones.z)] * vertexWeights.z + bones[int(vertexBones.w)] * vertexWeights.w;
#else
    mat4 place = model;
#endif
    // Dividing by the squared scale turns normals rightly where a mesh is stretched.
    mat3 axes = transpose(mat3(place));
    vec3 scale = vec3(dot(axes[0], axes[0]), dot(axes[1], axes[1]), dot(axes[2], axes[2]));
    normal = normalize((vertexNormal / scale) * mat3(place));
    position = (vec4(vertexPosition, 1.0) * place).xyz + normal * swell;
    toEye = eye - position;
    colour = vec4(vertexColour.rgb, 1.0) * paint;
    shine = vec3(max(vertexShine, gloss), seen * vertexColour.a);
    underSky = vec4((vec4(position + normal * 0.07, 1.0) * toSky).xyz * 0.5 + 0.5, dot(normal, -sky));
    amongCorners = (vec4(position + normal * 0.12, 1.0) * toCorners).xy * 0.5 + 0.5;
    rest = vertexPosition;
    gl_Position = vec4(position, 1.0) * toPicture;
    inPicture = gl_Position.xyw;
    if (vertexColour.a == 0.0)
        gl_Position = vec4(2.0, 2.0, 2.0, 1.0); // hidden: outside of any picture
}
