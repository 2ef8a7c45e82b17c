public sealed partial class Audio_AnimationEvents
{
    public void Play_NPC_LowGuard_AttackReady() => Post();
    public void Play_NPC_LowGuard_Fire() => Post();
    public void Play_NPC_LowGuard_Hurt() => Post();
    public void Play_NPC_LowGuard_Dodge() => Post();
    public void Play_NPC_LowGuard_Death() => Post();
    public void Play_NPC_LowGuard_Footstep() => Post();
    public void Play_NPC_LowGuard_Idle() => Post();
    public void Play_NPC_LowGuard_Turn() => Post();
    public void Play_NPC_LowGuard_LookAround() => Post();
    public void Play_NPC_LowGuard_Shock() => Post();

    public void Play_NPC_HighGuard_AttackReady() => Post();
    public void Play_NPC_HighGuard_Death() => Post();
    public void Play_NPC_HighGuard_Dodge() => Post();
    public void Play_NPC_HighGuard_Fire() => Post();
    public void Play_NPC_HighGuard_Hurt() => Post();
    public void Play_NPC_HighGuard_Defend() => Post();
    public void Play_NPC_HighGuard_Footstep() => Post();
    public void Play_HighGuard_Idle() => Post("Play_NPC_HighGuard_Idle");
    public void Play_HighGuard_Turn() => Post("Play_NPC_HighGuard_Turn");
    public void Play_NPC_HighGuard_LookAround() => Post();
    public void Play_NPC_HighGuard_Shock() => Post();

    public void Play_NPC_Striker_Attack() => Post();
    public void Play_NPC_Striker_Death() => Post();
    public void Play_NPC_Striker_Dodge() => Post();
    public void Play_NPC_Striker_Hurt() => Post();
    public void Play_NPC_Striker_Turn() => Post();
    public void Play_NPC_Striker_React() => Post();

    public void Play_NPC_Armoured_Attack() => Post();
    public void Play_NPC_Armoured_Death() => Post();
    public void Play_NPC_Armoured_Hurt() => Post();
    public void Play_NPC_Armoured_Minigun() => Post();
    public void Stop_NPC_Armoured_Minigun() => Post();
    public void Play_NPC_Armoured_Minigun_Sweetner() => Post("Play_NPC_Armoured_Minigun_Sweetener");
    public void Play_NPC_Armoured_React() => Post();
    public void Play_NPC_Armoured_Look() => Post();

    public void Play_NPC_Civilian_Death() => Post();
    public void Play_NPC_Human_Death_Plop() => Post();
    public void Play_NPC_Civilian_Hurt() => Post();
    public void Play_NPC_Civilian_Footstep() => Post();
    public void Play_NPC_Civilian_Idle() => Post();
    public void Play_NPC_Civilian_LookAround() => Post();
    public void Play_NPC_Civilian_Reaction() => Post();

    public void Play_NPC_VozazivAzar_Death() => Post();
    public void Play_NPC_VozazivAzar_Dodge() => Post();
    public void Play_NPC_VozazivAzar_Defend() => Post();
    public void Stop_VozazivAzar_Torch() => Post("Stop_NPC_VozazivAzar_Torch");
    public void Play_NPC_VozazivAzar_Alerted() => Post();
    public void Play_NPC_VozazivAzar_Calm() => Post();
    public void Play_NPC_VozazivAzar_Cautious() => Post();

    public void Play_NPC_RuvirezAdavor_Death() => Post();
    public void Play_RuvirezAdavor_Zimmer_Drag() => Post("Play_NPC_RuvirezAdavor_Zimmer_Drag");
    public void Play_RuvirezAdavor_Zimmer_Thump() => Post("Play_NPC_RuvirezAdavor_Zimmer_Thump");
    public void Play_RuvirezAdavor_Look_Around() => Post("Play_NPC_BogotedBessie_Look_Around");
    public void Play_RuvirezAdavor_Alerted() => Post("Play_NPC_RuvirezAdavor_Alerted");
    public void Play_RuvirezAdavor_Calm() => Post("Play_NPC_RuvirezAdavor_Calm");
    public void Play_RuvirezAdavor_Curious() => Post("Play_NPC_RuvirezAdavor_Curious");
    public void Stop_RuvirezAdavor_Calm() => Post("Stop_NPC_RuvirezAdavor_Calm");

    public void Play_NPC_RocketGuy_Ability() => Post(isTold: Ability_Debug_Enabled);
    public void Play_NPC_RocketGuy_Attack() => Post(isTold: Combat_Debug_Enabled);
    public void Play_NPC_RocketGuy_Hurt() => Post(isTold: Combat_Debug_Enabled);
    public void Play_NPC_RocketGuy_Death() => Post(isTold: Combat_Debug_Enabled);
    public void Play_NPC_RocketGuy_Defend() => Post(isTold: Combat_Debug_Enabled);
    public void Play_NPC_RocketGuy_Dodge() => Post(isTold: Combat_Debug_Enabled);
    public void Play_NPC_RocketGuy_Shock() => Post(isTold: Combat_Debug_Enabled);
    public void Play_NPC_RocketGuy_Move() => Post(isTold: Loco_Debug_Enabled);
    public void Play_NPC_RocketGuy_Idle() => Post(isTold: Loco_Debug_Enabled);
    public void Stop_NPC_RocketGuy_Idle() => Post(isTold: Loco_Debug_Enabled);
    public void Play_NPC_RocketGuy_Spawn() => Post(isTold: Loco_Debug_Enabled);
    public void Play_NPC_RocketGuy_TurnLeft() => Post(isTold: Loco_Debug_Enabled);
    public void Play_NPC_RocketGuy_TurnRight() => Post("Play_NPC_RocketGuy_TurnLRight", isTold: Loco_Debug_Enabled);
    public void Play_NPC_RocketGuy_LookAround() => Post();
    public void Stop_NPC_RocketGuy_Move() => Post();
    public void Play_NPC_RocketGuy_Alerted() => Post("Play_NPC_RocketGuy_Alterted", isTold: Vox_Debug_Enabled);
    public void Play_NPC_RocketGuy_AlertedIdle() => Post("Play_NPC_RocketGuy_AltertedIdle", isTold: Vox_Debug_Enabled);
    public void Play_NPC_RocketGuy_CalmIdle() => Post(isTold: Vox_Debug_Enabled);
    public void Play_NPC_RocketGuy_Cautious() => Post(isTold: Vox_Debug_Enabled);
    public void Play_NPC_RocketGuy_Typing() => Post(isTold: Vox_Debug_Enabled);
    public void Play_Music_RocketGuy() => Post();
    public void Stop_Music_RocketGuy() => Post();

    public void Play_NPC_DrLoo_Ability() => Post();
    public void Play_NPC_DrLoo_Attack() => Post();
    public void Play_NPC_DrLoo_Death() => Post();
    public void Play_NPC_DrLoo_Dodge() => Post();
    public void Play_NPC_DrLoo_Hurt() => Post();
    public void Play_NPC_DrLoo_Footsteps() => Post("Play_NPC_DrLoo_Footstep");
    public void Play_NPC_DrLoo_Spawn() => Post();
    public void Play_NPC_DrLoo_Spawn_Teleport() => Post();
    public void Play_NPC_DrLoo_Turn() => Post();
    public void Play_NPC_DrLoo_LookAround() => Post();
    public void Play_NPC_DrLoo_PhoneBeep() => Post("Play_NPC_DrLoo_Phone");
    public void Play_NPC_DrLoo_Alerted() => Post("Play_NPC_DrLoo_Alterted");
    public void Play_NPC_DrLoo_Angry() => Post();
    public void Play_Music_DrLoo() => Post();
    public void Stop_Music_DrLoo() => Post();
}
