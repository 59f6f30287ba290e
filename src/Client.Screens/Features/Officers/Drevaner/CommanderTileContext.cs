namespace Vantro.Orvex.Drevaner;

/// <summary>A seat for patrons, and who sits or is to sit there.</summary>
public class CommanderTileContext
{
    /// <summary>Null for a place that the player doesn't have.</summary>
    public EntitySlot? EntitySlot;
    public Officer? Officer;

    /// <summary>Whoever sits there has to stay.</summary>
    public bool IsInCooldown => EntitySlot?.DrevanerSlotParams?.CooldownExpiration?.ToDateTime() > DateTimeUtils.UtcNow;
}
