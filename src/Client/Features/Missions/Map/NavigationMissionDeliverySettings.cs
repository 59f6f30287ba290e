namespace Vantro.Orvex.Navigation;

/// <summary>How large the places of deliveries are.</summary>
public class NavigationMissionDeliverySettings : SettingsAsset
{
    [Stored] float _nearScale = 3;
    [Stored] float _farScale = 30;

    public float NearScale => _nearScale;
    public float FarScale => _farScale;
}
