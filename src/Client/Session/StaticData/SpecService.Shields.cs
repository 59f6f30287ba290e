using System;
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public partial class SpecService
{
    /// <summary>Null without a shield.</summary>
    public StarbaseShieldData GetShieldData(PlayerShield playerShield) => playerShield is { ShieldStart: { } start, ExpiryTime: { } end }
        ? new StarbaseShieldData(start, end, playerShield.PeaceShieldResourceId)
        : null;

    /// <inheritdoc cref="GetShieldData(PlayerShield)"/>
    public StarbaseShieldData GetShieldData(StarbaseShield starbaseShield) => starbaseShield is { TriggeredOn: { } start, ExpiryTime: { } end }
        ? new StarbaseShieldData(start.ToDateTime(), end.ToDateTime(), 0)
        : null;
}
