namespace Vantro.Engine.Text;

/// <summary>All that decides how a text is set, besides its characters and its box. Colour is not part of it: it never moves a glyph.</summary>
public readonly record struct TextStyle()
{
    /// <summary>Name of a font family of the game.</summary>
    public string Font { get; init; } = "ui";

    public float Size { get; init; } = 24;

    public FontStyle FontStyle { get; init; }

    /// <summary>Digits of one width, so that counting numbers stand still.</summary>
    public bool TabularFigures { get; init; }

    /// <summary>Tag of the game's language, as "ja".</summary>
    public string Language { get; init; } = "en";

    public TextDirection Direction { get; init; }

    public TextAlignment Alignment { get; init; }

    public VerticalAlignment VerticalAlignment { get; init; }

    /// <summary>Distance of the lines as a multiple of the font's own.</summary>
    public float LineSpacing { get; init; } = 1;

    /// <summary>Space added after each character, in parts of the font size.</summary>
    public float LetterSpacing { get; init; }

    public bool Wrap { get; init; } = true;

    public TextOverflow Overflow { get; init; }

    /// <summary>0 for any number of lines.</summary>
    public int MaxLines { get; init; }

    /// <summary>Takes the largest size from <see cref="MinSize"/> to <see cref="MaxSize"/> that fits the box, in place of <see cref="Size"/>.</summary>
    public bool AutoSize { get; init; }

    public float MinSize { get; init; } = 12;

    public float MaxSize { get; init; } = 72;

    /// <summary>Reads tags as &lt;color=#FFCC00&gt; instead of showing them.</summary>
    public bool RichText { get; init; } = true;
}
