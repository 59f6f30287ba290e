using System;

namespace Vantro.Client.Core.Systems;

/// <summary>Chooses one look of a collection.</summary>
[Serializable]
public struct SystemVariationSelectorConfig
{
    [Stored] public int Index;

    public override readonly string ToString() => Index.ToString();
}
