using System.Collections.Generic;
using System.Globalization;

namespace Orvex.LocalServer.Galaxy;

/// <summary>Something that stands in a system. Its kind and attributes are the client's own names.</summary>
/// <param name="Place">The word that its name is made with, such as "station"; null for a proper name alone.</param>
/// <param name="Look">Null for what can't be seen.</param>
internal sealed record Body(long Id, string Kind, float X, float Y, string? Name, string? Place, string? Look, IReadOnlyDictionary<string, string> Attributes)
{
    /// <summary>Holds the starbases of players.</summary>
    public const string PlayerContainer = "PlayerContainer";

    /// <summary>Holds the station of an alliance.</summary>
    public const string AllianceContainer = "AllianceContainer";

    /// <summary>Held by whom it was taken.</summary>
    public const string CaptureObject = "CaptureObject";

    /// <summary>Where hostiles gather.</summary>
    public const string MarauderSpawnPoint = "MarauderSpawnPoint";

    /// <summary>Three hostiles try to force it open.</summary>
    public const string DeadGate = "MultiTargetArmadaCentralPiece";

    /// <summary>What players defend together. Such a star has no sun, and no lane leads there.</summary>
    public const string Defended = "WaveDefenseCentralEntity";

    /// <summary>Has docking points where ships fill their holds.</summary>
    public bool IsMine => Kind == "Planet" && Resource > 0;

    /// <summary>Earns points for whose fleet is there while the territory is fought for.</summary>
    public bool IsRelay => Kind == "Planet" && Attributes.GetValueOrDefault("docking_point_type") == "1";

    /// <summary>A mine where only the owners of the territory may work.</summary>
    public bool IsForOwners => Attributes.GetValueOrDefault("territory_owner_exclusive") == "true";

    /// <summary>The level of the hostiles that gather here, as "level_5"; null for that of the star.</summary>
    public int? SpawnLevel => Attributes.GetValueOrDefault("spawn_tag")?.Split('_') is ["level", var level] ? int.Parse(level, CultureInfo.InvariantCulture) : null;

    /// <summary>What can be mined here.</summary>
    public long Resource => long.Parse(Attributes.GetValueOrDefault("harvesting_resource_id", "0"), CultureInfo.InvariantCulture);
}
