namespace Vantro.OrvexServer.Services;

public partial class SpecService
{
    const long NoResource = -1;

    /// <summary>Null without a shield. The server may say that there is none by a record without a resource or a start.</summary>
    public StarbaseShieldData? GetShieldData(PlayerShield? playerShield) =>
        playerShield == null || playerShield.PeaceShieldResourceId == NoResource || playerShield.ShieldStart == default
            ? null
            : new StarbaseShieldData(playerShield.ShieldStart, playerShield.ExpiryTime, playerShield.PeaceShieldResourceId);

    /// <summary>Null without a shield.</summary>
    public StarbaseShieldData? GetShieldData(StarbaseShield? starbaseShield) => starbaseShield is { TriggeredOn: { } start, ExpiryTime: { } end }
        ? new StarbaseShieldData(start.ToDateTime(), end.ToDateTime(), NoResource)
        : null;
}
