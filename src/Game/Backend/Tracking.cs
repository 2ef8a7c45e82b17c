/*
 * Gathers the event names as constants, so that all who report an event share one spelling;
 * BiomassManager, for one, sends BIOMASS_SPENT when the count falls.
 */
namespace ZORV_HORDE;

/// <summary>
/// The names under which the game reports what players do; the reports count on their exact spelling.
/// </summary>
public static class Tracking
{
    public static class InAppEvents
    {
        public const string NEW_GAME_START = "new_game_start";
        public const string CONTINUES = "continues";
        /// <summary>
        /// The ampersand belongs to the name.
        /// </summary>
        public const string SAVE_AND_QUIT = "save_&_quit";
        public const string MAP_SEGMENT_UNLOCKED = "map_segment_unlocked";
        public const string WAVE_COMPLETED = "wave_completed";
        public const string MUTAGEN_ACCUMULATED = "mutagen_accumulated";
        public const string MUTAGEN_SPENT = "mutagen_spent";
        public const string BIOMASS_SPENT = "biomass_spent";
        public const string UNIT_SPAWNED = "unit_spawned";
        /// <summary>
        /// From here on the names have capitals and mostly spaces instead of small letters and
        /// underscores. Making them alike would start new events in the reports and cut them off
        /// from the earlier counts.
        /// </summary>
        public const string DAILY_CHALLENGE = "Daily Challenge";
        public const string WEEKLY_CHALLENGE = "Weekly Challenge";
        public const string CAMPAIGN_CHALLENGE = "Campaign Challenge";
        public const string SCAVENGING_PARTY = "Scavenging Party";
        public const string FRIEND_GIFTING = "Friend Gifting";
        public const string DAILY_DEALS = "Daily Deals";
        public const string MONTHLY_DEALS = "Monthly Deals";
        public const string BLACK_MARKET = "Black Market";
        public const string SPECIAL_PROMOS = "Special Promos";
        /// <summary>
        /// The value is singular and written as one word, unlike the constant's name.
        /// </summary>
        public const string GC_BUNDLES = "GCBundle";
        public const string ACCESSORY_STORE = "AccessoryStore";
        public const string BOOSTER_STORE = "BoosterStore";
        public const string PLAYER_LEVEL = "Player Level";
    }
}
