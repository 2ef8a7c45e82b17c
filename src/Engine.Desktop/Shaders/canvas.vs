layout(location = 0) in vec2 vertexPosition;
layout(location = 1) in vec2 vertexPlace;
layout(location = 2) in vec4 vertexColour;
layout(location = 3) in vec4 vertexBox;
layout(location = 4) in vec4 vertexRound;
uniform mat4 toPicture;
out vec2 place;
out vec4 colour;
flat out vec4 box;
flat out vec4 round4;

void main()
{
    place = vertexPlace;
    colour = vertexColour;
    box = vertexBox;
    round4 = vertexRound;
    gl_Position = vec4(vertexPosition, 0.0, 1.0) * toPicture;
}
