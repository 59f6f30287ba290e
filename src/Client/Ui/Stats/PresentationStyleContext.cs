/*
 * Pairs a presentation style with the text that goes around the number, so that a widget can hold
 * an array of such pairs and pick the text by style through GetStyle.
 */
using System;

namespace Vantro.Client.UI;

public enum PresentationStyle
{
    Flat, Percentage, FlatWithPlus, PercentageWithPlus, Text
}

/// <summary>The text around a number that is shown in some style.</summary>
[Serializable]
public class PresentationStyleContext
{
    [Stored] public PresentationStyle Style;
    [Stored] public LocaleTextContext TextContext = new();

    /// <summary>
    /// Starts as Flat, the first value of the enum, with an empty context.
    /// </summary>
    public PresentationStyleContext()
    {
    }

    public PresentationStyleContext(PresentationStyle style, LocaleTextContext textContext) => (Style, TextContext) = (style, textContext);

    public PresentationStyleContext(PresentationStyle style, string identifier, string category) : this(style, new LocaleTextContext(identifier, category))
    {
    }
}

/// <summary>
/// The search runs from the front, so of two entries with the same style the first counts. A null
/// array is treated like an empty one.
/// </summary>
public static class PresentationStyleContextExtensions
{
    /// <summary>Null when none has the style.</summary>
    public static LocaleTextContext? GetStyle(this PresentationStyleContext[]? contexts, PresentationStyle style) =>
        Array.Find(contexts ?? [], context => context.Style == style)?.TextContext;
}
