using Vantro.Engine;

namespace Vantro.Orvex.Universe;

/// <summary>Keeps a material like that of the sky.</summary>
public class UpdateSkyboxMaterial : Behaviour
{
    [Stored] Material _material = null!;

    protected override void OnUpdate()
    {
        if (Surroundings.Sky != null)
            _material.Values.CopyValues(Surroundings.Sky.Values);
    }
}
