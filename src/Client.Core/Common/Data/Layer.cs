using System;

namespace Vantro.Client.Core;

/// <summary>The number of a render layer.</summary>
[Serializable]
public struct Layer
{
    [Stored] int _layerIndex;

    public int value
    {
        readonly get => _layerIndex;
        set => _layerIndex = value;
    }

    public static implicit operator int(Layer layer) => layer._layerIndex;
    public static implicit operator Layer(int index) => new() { _layerIndex = index };
}
