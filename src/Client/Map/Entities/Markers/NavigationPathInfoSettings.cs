namespace Vantro.Orvex.Navigation;

/// <summary>The looks of lanes that ask for something.</summary>
public class NavigationPathInfoSettings : SettingsAsset
{
    [Stored(Optional = true)] Material? _lockedMaterial;
    [Stored(Optional = true)] Material? _oneWayMaterial;

    public Material? Locked => _lockedMaterial;
    public Material? OneWay => _oneWayMaterial;
}
