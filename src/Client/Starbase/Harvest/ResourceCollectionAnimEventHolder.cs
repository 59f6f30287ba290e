using System;

namespace Vantro.Orvex.Starbase;

/// <summary>Sits on the burst of a collection, whose animation calls it at its end.</summary>
public class ResourceCollectionAnimEventHolder : Behaviour
{
    public Action? CollectionEffectFinished { get; set; }

    public void CollectionEffectFinishedHandler() => CollectionEffectFinished?.Invoke();
}
