namespace Vantro.Orvex.Navigation;

/// <summary>What the beams of a weapon are made of.</summary>
public class LancorMaterialSettings : Behaviour
{
    [Stored] public Material TopLayerMaterial;
    [Stored] public Material BottomLayerMaterial;
}
