using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What the map's camera looked at in the last frame.</summary>
public class PanData
{
    public Vector3 Position { get; protected set; }

    /// <summary>Whether the view has moved since the frame before.</summary>
    public bool IsPanning { get; protected set; }

    public override string ToString() => $"[NavigationPanData: Position={Position}, IsPanning={IsPanning}]";
}
