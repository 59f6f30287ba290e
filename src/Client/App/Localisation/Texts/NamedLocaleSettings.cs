/*
 * Holds eight text contexts, four for a name and four for a description, each starting with an
 * empty identifier in the category given to the constructor. A derived class fills them through
 * SetTexts, and the two TryGet methods pick one by length and capitals. What they hand out is a
 * copy made by TryCopy, so callers can set parameters on it without replacing the stored context.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>What a kind of thing is called and how it is described, in full or briefly, with or without capitals.</summary>
public abstract class NamedLocaleSettings(string category) : LocaleSettings
{
    [Stored] LocaleTextContext _nameFull = new("", category);
    [Stored] LocaleTextContext _nameFullCaps = new("", category);
    [Stored] LocaleTextContext _nameShort = new("", category);
    [Stored] LocaleTextContext _nameShortCaps = new("", category);
    [Stored] LocaleTextContext _descriptionFull = new("", category);
    [Stored] LocaleTextContext _descriptionShort = new("", category);
    [Stored] LocaleTextContext _descriptionFullCaps = new("", category);
    [Stored] LocaleTextContext _descriptionShortCaps = new("", category);

    protected record struct TextForms(LocaleTextContext Full, LocaleTextContext FullCaps, LocaleTextContext Short, LocaleTextContext ShortCaps);

    /// <summary>A copy, which may be filled in.</summary>
    public bool TryGetNameContext(bool shortVersion, bool caps, [NotNullWhen(true)] ref LocaleTextContext? result) =>
        TryCopy(shortVersion ? caps ? _nameShortCaps : _nameShort : caps ? _nameFullCaps : _nameFull, ref result);

    /// <inheritdoc cref="TryGetNameContext"/>
    public bool TryGetDescriptionContext(bool shortVersion, bool caps, [NotNullWhen(true)] ref LocaleTextContext? result) =>
        TryCopy(shortVersion ? caps ? _descriptionShortCaps : _descriptionShort : caps ? _descriptionFullCaps : _descriptionFull, ref result);

    /// <summary>
    /// Keeps the given contexts themselves; copying happens on reading. The parts are matched by
    /// the order in TextForms, which differs from the order of the description fields above.
    /// </summary>
    protected void SetTexts(TextForms names, TextForms descriptions)
    {
        (_nameFull, _nameFullCaps, _nameShort, _nameShortCaps) = names;
        (_descriptionFull, _descriptionFullCaps, _descriptionShort, _descriptionShortCaps) = descriptions;
    }

    protected override bool GenerateIdsInternal(ref string message)
    {
        // Returning false makes GenerateIds log this message, so a derived class that can generate
        // must override this and return true.
        message = "Generation is not supported at runtime!";
        return false;
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "Export not supported at runtime!";
        return false;
    }

    static bool TryCopy(LocaleTextContext text, ref LocaleTextContext? result)
    {
        // The result is replaced even when the answer is false, then by an empty copy. No other
        // spelling stands in for a missing one.
        result = new LocaleTextContext(text);
        return !LocaleTextContext.IsNullOrEmpty(result);
    }
}
