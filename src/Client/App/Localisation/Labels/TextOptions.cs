using System;

namespace Vantro.Client.UI;

/// <summary>Which spelling of a name a label uses, and how it looks when it is highlighted.</summary>
[Serializable]
public class TextOptions
{
    [Stored] bool _useShortLabel;
    [Stored] bool _useCapsLabel;
    [Stored] TextStylingOptions _defaultStyle = new();

    /// <summary>Null for a label that always looks the same.</summary>
    [Stored(Optional = true)] TextStylingOptions? _highlightedStyle;

    public bool UseShortLabel => _useShortLabel;
    public bool UseCapsLabel => _useCapsLabel;
    public TextStylingOptions DefaultStyle => _defaultStyle;
    public TextStylingOptions? HighlightedStyle { get => _highlightedStyle; set => _highlightedStyle = value; }
}

[Serializable]
public class TextLocalizerOptions : TextOptions
{
    [Stored(Optional = true)] TextLocalizer? _label;

    public TextLocalizer? Label => _label;

    /// <summary>Takes the default style from the label.</summary>
    public void Initialise()
    {
        if (_label != null && _label.Target != null)
            DefaultStyle.SetValues(_label.Target);
    }

    public bool TrySetHighlightState(bool highlighted)
    {
        if (_label == null || _label.Target == null)
            return false;

        (highlighted && HighlightedStyle != null ? HighlightedStyle : DefaultStyle).ApplyTo(_label.Target);
        return true;
    }
}
