/*
 * Keeps the running totals of one weapon in an immutable record that also fixes the names and
 * order of the JSON fields. WeaponAnalyticsContext replaces its record with a changed copy at each
 * hit, and MinigamesAnalyticsHelper turns the result into JSON for the end report.
 */
using System.Runtime.Serialization;

namespace Vantro.Orvex.Minigames
{
    /// <summary>What a weapon did in a duel, as it is told.</summary>
    [DataContract]
    public readonly record struct WeaponAnalyticsFormedData(
        [property: DataMember(Name = "weapon_id", Order = 0)] string WeaponId,
        [property: DataMember(Name = "damage", Order = 1)] float Damage,
        [property: DataMember(Name = "perfect_hits", Order = 2)] int PerfectHits,
        [property: DataMember(Name = "good_hits", Order = 3)] int GoodHits,
        [property: DataMember(Name = "bad_hits", Order = 4)] int BadHits,
        [property: DataMember(Name = "missed_hits", Order = 5)] int MissedHits);
}

namespace Vantro.Orvex.Minigames.Analytics
{
    /// <summary>Counts what a weapon does in a duel.</summary>
    public class WeaponAnalyticsContext
    {
        public const string LightWeaponId = "light_weapon";
        public const string HeavyWeaponId = "heavy_weapon";

        /// <summary>
        /// Has no weapon id until Reset is called, which the helper does in its constructor.
        /// </summary>
        WeaponAnalyticsFormedData _data;

        /// <summary>
        /// Only the id is given, so damage and all four hit counts fall back to zero.
        /// </summary>
        public void Reset(string weaponId) => _data = new WeaponAnalyticsFormedData { WeaponId = weaponId };

        /// <summary>
        /// Adds to the total: 10 and then 5 make 15. It counts no hit, which has to be recorded
        /// separately.
        /// </summary>
        public void AddDamageDone(float damage) => _data = _data with { Damage = _data.Damage + damage };
        public void AddPerfectHit() => _data = _data with { PerfectHits = _data.PerfectHits + 1 };
        public void AddGoodHit() => _data = _data with { GoodHits = _data.GoodHits + 1 };
        public void AddBadHit() => _data = _data with { BadHits = _data.BadHits + 1 };
        public void AddMissedHit() => _data = _data with { MissedHits = _data.MissedHits + 1 };

        /// <summary>
        /// Returns a copy of the struct, so later hits don't change what a caller already holds.
        /// </summary>
        public WeaponAnalyticsFormedData PrepareWeaponData() => _data;
    }
}
