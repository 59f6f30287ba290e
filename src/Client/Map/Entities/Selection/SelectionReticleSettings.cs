namespace Vantro.Orvex.Navigation;

public class SelectionReticleSettings : SettingsAsset
{
    [Stored] Material _normalMaterial = null!;
    [Stored] Material _targetMaterial = null!;
    [Stored] float _nearScale = 0.63f;
    [Stored] float _farScale = 9.35f;
    [Stored] float _galaxyViewMulti = 0.25f;

    public Material NormalMaterial => _normalMaterial;
    public Material TargetMaterial => _targetMaterial;
    public float NearScale => _nearScale;
    public float FarScale => _farScale;
    public float GalaxyViewMultiplier => _galaxyViewMulti;
}
