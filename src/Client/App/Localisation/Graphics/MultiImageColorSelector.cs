using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>Gives all graphics of an object, and of those below it, the colour of an id.</summary>
public class MultiImageColorSelector : ColourSelector
{
    Graphic[]? _graphics;

    /// <summary>Has to be called again after graphics were added.</summary>
    [MemberNotNull(nameof(_graphics))]
    public void CacheGraphicsObjects() => _graphics = [.. SceneObject.GetComponentsInChildren<Graphic>()];

    protected override void Show(Color colour)
    {
        if (_graphics == null)
            CacheGraphicsObjects();
        foreach (var graphic in _graphics)
            if (graphic != null)
                graphic.Color = WithOpacity(colour);
    }
}
