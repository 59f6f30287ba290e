namespace Vantro.Orvex.Ships;

/// <summary>The ships by the art id of their hulls.</summary>
public class ShipsIndex : AssetIndex<ShipDefinition>
{
    /// <summary>Stands for a hull that has no entry.</summary>
    public const long FallbackKey = 23;
}
