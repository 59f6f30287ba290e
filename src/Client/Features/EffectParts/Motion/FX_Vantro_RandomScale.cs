using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>Makes each copy of another size.</summary>
public class FX_Vantro_RandomScale : Behaviour
{
    [Stored] float minScale = 1;
    [Stored] float maxScale = 2;

    protected override void OnStarted() => Transform.LocalScale = new Vector3(SharedDice.Range(minScale, maxScale));
}
