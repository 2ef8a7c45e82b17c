layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec2 vertexPlace;
layout(location = 2) in vec4 vertexColour;
uniform mat4 toPicture;
out vec2 place;
out vec4 colour;
out vec2 onFloor;

void main()
{
    place = vertexPlace;
    colour = vertexColour;
    onFloor = vertexPosition.xz;
    gl_Position = vec4(vertexPosition, 1.0) * toPicture;
}
