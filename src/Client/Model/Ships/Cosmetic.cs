namespace Vantro.OrvexServer.Models;

public partial class Cosmetic
{
    /// <summary>What of a player or a ship it changes.</summary>
    public enum CosmeticSlot
    {
        Unknown, Avatar, Frame, Ship_Hull, Ship_Projectile, Ship_Cloaking, Ship_Ability_Refit, Hailing_Frequency
    }
}
