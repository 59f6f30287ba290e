using System.Collections.Generic;

/// <summary>Names of weapons by the ids of their components, for tools that run without the server's data.</summary>
public class WeaponIDMappingManager : SettingsAsset
{
    public const string MappingAssetResourceName = "WeaponIDMappingManager";

    [Stored] public List<ModelIDMapping> Mappings = new();
}
