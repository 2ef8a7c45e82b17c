// A sprite as the rim of a wave that runs out to it once.
in vec2 place;
in vec4 colour;
out vec4 pixel;
uniform sampler2D sprite;
uniform float now;
uniform vec4 _Color;        // of the rim
uniform vec4 _Color2;       // of the wave
uniform float _Overbright;  // what the crest adds
uniform vec4 _IdleData;     // how dense the wave is, and how often in a second it would get there
uniform vec4 _Scaling;      // how far it runs, in widths of the sprite
uniform vec4 _TileCount;    // how many weaker ones follow
uniform float _TimeDiff;    // a second after it set out

const float spacing = 0.16;

void main()
{
    float away = length((place - 0.5) / _Scaling.xy);
    float behind = ((now - _TimeDiff + 1.0) * _IdleData.y - away) / spacing, wave = floor(behind);
    float crest = smoothstep(0.0, 0.08, behind - wave) * exp2(-7.0 * (behind - wave));
    crest *= step(0.0, wave) * step(wave, _TileCount.x) * exp2(-wave) * (1.0 - smoothstep(0.94, 0.98, away));
    float dense = min(crest * _IdleData.x, 1.0) * _Color2.a;
    vec4 rim = texture(sprite, place) * vec4(_Color.rgb, 1.0) * _Color.a;
    pixel = (rim * (1.0 - dense) + vec4(_Color2.rgb + crest * _Overbright, 1.0) * dense) * colour;
    pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.3, 0.6, 0.1))), grey) * min(brightness, 1.0);
}
