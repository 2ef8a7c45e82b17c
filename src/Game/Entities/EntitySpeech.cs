/// <summary>What a unit calls out: when it appears, walks, is alarmed, attacks, is hit, dodges and dies.</summary>
public sealed class EntitySpeech : Component
{
    public readonly SpeechConfig spawn = new("SpawnQuote", 100);
    public readonly SpeechConfig calmMovement = new("CalmMovementQuote", 40);
    public readonly SpeechConfig alertMovement = new("AlertMovementQuote", 40);
    public readonly SpeechConfig cautiousStateTrigger = new("CautiousStateTriggerQuote", 100);
    public readonly SpeechConfig alertedStateTrigger = new("AlertedStateTriggerQuote", 100);
    public readonly SpeechConfig weaponAttack = new("WeaponAttackQuote", 40);
    public readonly SpeechConfig abilityAttack = new("AbilityAttackQuote", 40);
    public readonly SpeechConfig damaged = new("DamagedQuote", 40);
    public readonly SpeechConfig dodge = new("DodgeQuote", 40);
    public readonly SpeechConfig dying = new("DyingQuote", 100);

    /// <summary>The name of what is said, and how likely it is.</summary>
    public sealed class SpeechConfig
    {
        public string quoteAlias = "";

        /// <summary>In percent.</summary>
        public int chance;

        public SpeechConfig() { }
        public SpeechConfig(string quoteAlias, int chance) => (this.quoteAlias, this.chance) = (quoteAlias, chance);
    }
}
