using Vantro.Engine;

namespace Vantro.Orvex.Navigation;

/// <summary>What the beams of a weapon are made of.</summary>
public class LancorMaterialSettings : Behaviour
{
    [Stored(Optional = true)] public Material? TopLayerMaterial;
    [Stored(Optional = true)] public Material? BottomLayerMaterial;
}
