// A ball of fire that boils, cools into smoke and tears open. The material's colour is that of its flames.
uniform vec4 _ChannelFactor = vec4(0.4, 0.3, 0.3, 0.0);    // how much of each of three clouds it is made of
uniform vec4 _Range = vec4(0.0, 0.6, 0.0, 0.0);            // how cold its hottest and its coldest places are
uniform float _ClipRange = 1.0;                            // clouds thinner than this are gone

vec4 look(float facing, vec4 paint, out float glow)
{
    vec2 at = (rest.xz + rest.y * vec2(0.7, -0.5)) * 0.45;
    vec3 clouds = vec3(texture(noise, at).rg, texture(noise, at.yx + 0.37).r);
    float thin = clamp((dot(clouds, _ChannelFactor.xyz) - 0.5) * 1.2 + 0.3 * (1.0 - facing) + 0.4, 0.0, 1.0);
    float cold = mix(_Range.x, _Range.y, thin);
    vec3 fire = mix(vec3(1.0, 0.98, 0.9), paint.rgb, smoothstep(0.0, 0.3, cold));
    fire = mix(fire, paint.rgb * paint.rgb * paint.rgb * 0.7, smoothstep(0.3, 0.55, cold));
    glow = 0.6 * (1.0 - smoothstep(0.1, 0.6, cold));
    return vec4(mix(fire, vec3(0.3 - 0.25 * thin), smoothstep(0.5, 0.72, cold)), step(thin, _ClipRange));
}
