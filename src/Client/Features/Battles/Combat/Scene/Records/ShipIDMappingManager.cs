using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>Names of ships by the ids of their models, for tools that run without the server's data.</summary>
public class ShipIDMappingManager : SettingsAsset
{
    public const string MappingAssetResourceName = "ShipIDMappingManager";

    [Stored] public List<ModelIDMapping> Mappings = new();
}
