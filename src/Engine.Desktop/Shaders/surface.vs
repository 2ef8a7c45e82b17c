// Matrices are multiplied as in the engine: vertex first.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec3 vertexNormal;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec2 vertexShine;
layout(location = 4) in vec4 vertexBones;
layout(location = 5) in vec4 vertexWeights;
uniform mat4 toPicture;
uniform mat4 model;
uniform mat4 bones[32];
uniform float skinned;
uniform float swell;        // how far the surface is pushed outward, for outlines
out vec3 position;
out vec3 normal;
out vec4 colour;
out vec2 shine;
out vec3 rest;              // the place on the mesh, which doesn't swim when the figure moves

void main()
{
    mat4 place = model;
    if (skinned > 0.5)
        place = bones[int(vertexBones.x)] * vertexWeights.x + bones[int(vertexBones.y)] * vertexWeights.y
              + bones[int(vertexBones.z)] * vertexWeights.z + bones[int(vertexBones.w)] * vertexWeights.w;
    // Dividing by the squared scale turns normals rightly where a mesh is stretched.
    mat3 axes = transpose(mat3(place));
    vec3 scale = vec3(dot(axes[0], axes[0]), dot(axes[1], axes[1]), dot(axes[2], axes[2]));
    normal = normalize((vertexNormal / scale) * mat3(place));
    position = (vec4(vertexPosition, 1.0) * place).xyz + normal * swell;
    colour = vertexColour;
    shine = vertexShine;
    rest = vertexPosition;
    gl_Position = vec4(position, 1.0) * toPicture;
    if (colour.a == 0.0)
        gl_Position = vec4(2.0, 2.0, 2.0, 1.0); // hidden: outside of any picture
}
