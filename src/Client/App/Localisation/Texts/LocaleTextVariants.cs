namespace Vantro.Client.UI;

/// <summary>The four spellings of a name: whole or short, each also in capitals.</summary>
public struct LocaleTextVariants
{
    public LocaleTextContext Full;
    public LocaleTextContext FullCaps;
    public LocaleTextContext Short;
    public LocaleTextContext ShortCaps;

    public LocaleTextVariants(string baseIdentifier, string category)
    {
        Full = Make("");
        FullCaps = Make("_caps");
        Short = Make("_short");
        ShortCaps = Make("_short_caps");

        LocaleTextContext Make(string ending) => new(baseIdentifier + ending, category) { OverrideBaseIdentifier = true };
    }

    /// <summary>Whether there is such a spelling. What there is comes in any case.</summary>
    public readonly bool TryGetNameTemplate(bool shortVersion, bool caps, ref LocaleTextContext localeTextContext)
    {
        localeTextContext = (shortVersion, caps) switch
        {
            (true, true) => ShortCaps,
            (true, false) => Short,
            (false, true) => FullCaps,
            _ => Full
        };
        return !localeTextContext.IsNullOrEmpty();
    }
}
