public sealed partial class Audio_AnimationEvents
{
    public void Play_PLYR_Matriarch_Overwatch() => Post();
    public void Play_PLYR_Matriarch_Attack() => Post();
    public void Play_PLYR_Matriarch_Injured() => Post();
    public void Play_PLYR_Matriarch_Death() => Post();
    public void Play_PLYR_Matriarch_Dodge() => Post();
    public void Play_PLYR_Locomotion_Footsteps_Matriarch() => Post();

    public void Play_PLYR_Grunt_Bite() => Post();
    public void Play_PLYR_Grunt_Consume() => Post();
    public void Play_PLYR_Grunt_DoubleVision() => Post();
    public void Play_PLYR_Grunt_Evolve() => Post();
    public void Play_PLYR_Grunt_Frenzy() => Post();
    public void Play_PLYR_Grunt_Kamikaze() => Post();
    public void Play_PLYR_Grunt_Lick() => Post();
    public void Play_PLYR_Grunt_Overwatch() => Post();
    public void Play_PLYR_Grunt_PowerUp() => Post("Play_PLYR_Grunt_Power_Up");
    public void Play_PLYR_Grunt_StrengthInNumbers() => Post();
    public void Play_PLYR_Grunt_Attack() => Post();
    public void Play_PLYR_Grunt_Death() => Post();
    public void Play_PLYR_Grunt_Dodge() => Post();
    public void Play_PLYR_Grunt_Injured() => Post();
    public void Play_PLYR_Grunt_Footsteps() => Post();
    public void Play_PLYR_Grunt_Select() => Post();
    public void Play_PLYR_Grunt_Turn() => Post();

    public void Play_PLYR_Disruptor_Confusion() => Post();
    public void Play_PLYR_Disruptor_Distraction() => Post();
    public void Play_PLYR_Disruptor_DoubleTrouble() => Post();
    public void Play_PLYR_Disruptor_Evolve() => Post();
    public void Play_PLYR_Disruptor_Exit() => Post();
    public void Play_PLYR_Disruptor_Overwatch() => Post();
    public void Play_PLYR_Disruptor_PowerUp() => Post("Play_PLYR_Disruptor_Power_Up");
    public void Play_PLYR_Disruptor_RangeAttack() => Post();
    public void Play_PLYR_Disruptor_Splash() => Post();
    public void Play_PLYR_Disruptor_SpitDartImpact() => Post("Play_PLYR_Disruptor_Spit_Dart_Impact");
    public void Play_PLYR_Disruptor_SpitDartProjectile() => Post("Play_PLYR_Disruptor_Spit_Dart_Projectile");
    public void Play_PLYR_Disruptor_StickyWebImpactProjectile() => Post("Play_PLYR_Disruptor_StickyWeb_Projectile");
    public void Play_PLYR_Disruptor_StickyWebImpact() => Post("Play_PLYR_Disruptor_StickyWeb_Impact");
    public void Play_PLYR_Disruptor_Turn() => Post();
    public void Play_PLYR_Disruptor_Attack() => Post();
    public void Play_PLYR_Disruptor_Injured() => Post();
    public void Play_PLYR_Disruptor_Death() => Post();
    public void Play_PLYR_Disruptor_Dodge() => Post();
    public void Play_PLYR_Disruptor_Spawn() => Post();
    public void Play_PLYR_Disruptor_Footsteps() => Post();
    public void Play_PLYR_Disruptor_Select() => Post();

    public void Play_PLYR_Golliath_Overwatch() => Post("Play_PLYR_Goliath_Overwatch");
    public void Play_PLYR_Golliath_Attack() => Post("Play_PLYR_Goliath_Attack");
    public void Play_PLYR_Golliath_Injured() => Post("Play_PLYR_Goliath_Injured");
    public void Play_PLYR_Golliath_Death() => Post("Play_PLYR_Goliath_Death");
    public void Play_PLYR_Golliath_Dodge() => Post("Play_PLYR_Goliath_Dodge");
    public void Play_PLYR_Golliath_Spawn() => Post("Play_PLYR_Goliath_Spawn");

    public void Play_PLYR_Stalker_Overwatch() => Post("Play_PLYR_Striker_Overwatch");
    public void Play_PLYR_Stalker_Attack() => Post();
    public void Play_PLYR_Stalker_Injured() => Post();
    public void Play_PLYR_Stalker_Death() => Post();
    public void Play_PLYR_Stalker_Spawn() => Post();
}
