using System;

namespace Vantro.Client.UI;

/// <summary>How a label looks in one of its states.</summary>
[Serializable]
public class TextStylingOptions
{
    [Stored] public int TextSize = 10;
    [Stored] public FontStyle Style;
    [Stored] public Color Color = Color.White;

    /// <summary>Empty to leave it as it is.</summary>
    [Stored] public string Font = "";

    /// <summary>Takes no alpha over from a label.</summary>
    [Stored] public bool IgnoreOpacity = true;

    /// <summary>Looks from now on as the label does now.</summary>
    public void SetValues(Label text)
    {
        (TextSize, Style, Font) = ((int)text.Size, text.FontStyle, text.Font);
        Color = IgnoreOpacity ? text.Color.WithAlpha(Color.A) : text.Color;
    }

    public void ApplyTo(Label text)
    {
        (text.Size, text.FontStyle, text.Color) = (TextSize, Style, Color);
        if (!string.IsNullOrEmpty(Font))
            text.Font = Font;
    }
}
