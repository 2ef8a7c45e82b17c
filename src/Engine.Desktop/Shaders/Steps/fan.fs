// Colours what a source has a free line to.
uniform sampler2D _SourceDepthTex;  // one row: metres to the first wall
uniform mat4 _SourceWorldProj;
uniform vec4 _SourceInfo;           // place, range
uniform vec4 _Settings;             // fades: with distance, to the sides, behind a wall's face, on what turns away
uniform vec4 _Flags;                // has a rule for what lies beside it, that rule's sign, inverts, leaves out backs
uniform vec4 _ColorMask;

float fade(float width, float inside) { return clamp(inside / max(width, 0.0001), 0.0, 1.0); }

void main()
{
    vec3 world = worldHere(), way = world - _SourceInfo.xyz;
    vec4 seen = vec4(world.x, _SourceInfo.y, world.z, 1.0) * _SourceWorldProj;
    float aside = seen.x / max(seen.w, 0.0001), away = length(way.xz);
    // The farther of the two rays beside it, or a wall that they graze would shade itself in stripes.
    float count = float(textureSize(_SourceDepthTex, 0).x);
    ivec2 rays = ivec2(clamp((aside * 0.5 + 0.5) * count + vec2(-0.5, 0.5), 0.0, count - 1.0));
    float wall = max(texelFetch(_SourceDepthTex, ivec2(rays.x, 0), 0).r, texelFetch(_SourceDepthTex, ivec2(rays.y, 0), 0).r);

    float free = fade(_Settings.z, wall + _Settings.z - away) * fade(_Settings.x, 1.0 - away / _SourceInfo.w);
    float faces = fade(_Settings.w, _Settings.w - dot(normalAt(world), normalize(way)));
    float share = free * mix(1.0, faces, _Flags.w) * fade(_Settings.y, 1.0 - abs(aside)) * step(0.0, seen.w);
    if (_Flags.x > 0.0 && (abs(aside) > 1.0 || seen.w <= 0.0))
        share = max(_Flags.y, 0.0);
    pixel = _ColorMask * mix(share, 1.0 - share, _Flags.z);
}
