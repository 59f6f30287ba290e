using System;
using System.Numerics;

namespace Vantro.Engine.Text;

/// <summary>Sets texts into boxes: tags, both reading directions, line breaks, alignment and fitting.</summary>
public sealed class TextLayouter(ITextShaper shaper)
{
    public ITextShaper Shaper => shaper;

    /// <summary>Width by height of a picture that a text names, or 0 for one that does not exist.</summary>
    public Func<string, float> SpriteAspect { get; set; } = static _ => 0;

    /// <summary>Fills <paramref name="layout"/>. Answers false, having done nothing, when nothing changed since the last time.</summary>
    public bool Layout(TextLayout layout, string text, in TextStyle style, Vector2 box) => false;

    /// <summary>The size that a text would take if no line were longer than <paramref name="maxWidth"/>; leaves the set lines as they are.</summary>
    public Vector2 Measure(TextLayout layout, string text, in TextStyle style, float maxWidth = float.PositiveInfinity) => default;
}
