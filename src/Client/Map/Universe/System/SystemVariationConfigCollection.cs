namespace Vantro.Client.Core.Systems;

/// <summary>The looks among which the data of a system chooses by a number.</summary>
public class SystemVariationConfigCollection : SettingsAsset
{
    [Stored] public SystemVariationConfig[] Configs = [];
}
