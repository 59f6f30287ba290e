namespace Vantro.Engine.Text;

/// <summary>Colours as people write them: "#FFC46B", "black", or a name of the game's own.</summary>
public static class NamedColor
{
    public static bool TryParse(string? text, out Color color)
    {
        var isColor = MarkupColor.TryRead(text, out var rgba);
        color = Color.FromRgba(rgba);
        return isColor;
    }
}
