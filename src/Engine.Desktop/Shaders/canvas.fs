// Letters and pictures come from the sheet. Panels are worked out here, so that they are sharp at every size:
// box holds half their size, the width of their line and that of their soft edge; round4 their corners' radii.
// For a picture box.z holds how grey it is.
// For one that fills around its middle, box.w holds the share and round4 its middle and half its size on the sheet.
in vec2 place;
in vec4 colour;
flat in vec4 box;
flat in vec4 round4;
out vec4 pixel;
uniform sampler2D sheet;

void main()
{
    vec2 step = fwidth(place);
    if (box.x <= 0.0)
    {
        pixel = texture(sheet, place);
        pixel = vec4(mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.3, 0.59, 0.11))), box.z), pixel.a) * colour;
        if (box.w > 0.0)
        {
            vec2 way = (place - round4.xy) / round4.zw;
            float missing = box.w - fract(atan(way.x, way.y) / 6.2832);
            pixel *= clamp(0.5 + missing * 6.2832 * length(way) * abs(round4.z) / step.x, 0.0, 1.0);
        }
        return;
    }
    vec2 side = place.y > 0.0 ? round4.xy : round4.wz;
    float radius = place.x > 0.0 ? side.y : side.x;
    vec2 corner = abs(place) - box.xy + radius;
    float outside = length(max(corner, 0.0)) + min(max(corner.x, corner.y), 0.0) - radius;
    if (box.z > 0.0)
        outside = abs(outside + box.z / 2.0) - box.z / 2.0;
    float cover = box.w > 0.0
        ? pow(1.0 - smoothstep(-box.w, box.w, outside), 1.5)
        : clamp(0.5 - outside / max(step.x, step.y), 0.0, 1.0);
    pixel = colour * cover;
}
