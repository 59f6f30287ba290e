using System;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Client.UI;

/// <summary>
/// A text before it is one: its id and category, what goes into the id, what goes into the text, and how numbers among that are shown.
/// Content files write it as "category/id".
/// </summary>
[TextId]
public class LocaleTextContext : IHashable, IParsable<LocaleTextContext>
{
    const int NoHash = -1;

    [Stored] string _identifier = "";
    [Stored] string _category = "";
    [Stored] bool _overrideBaseIdentifier;
    [Stored] bool _forceLocalizeParams;
    [Stored] bool _overrideNumberSettings;
    [Stored] bool _truncateDecimals = true;
    [Stored] int _significantDecimals = 2;
    [Stored] bool _abbreviateNumbers;
    [Stored] bool _useCultureVariant;
    [Stored] bool _overrideForceCommas;
    [Stored] bool _forceCommas = true;

    // None until somebody asks: what comes from a content file has only its texts.
    int? _identifierHash;
    int? _categoryHash;

    object?[]? _identifierParameters;

    public LocaleTextContext()
    {
    }

    public LocaleTextContext(string identifier, string category) : this(identifier, category, null)
    {
    }

    public LocaleTextContext(string identifier, string category, object?[]? textParameters)
    {
        (_identifier, _category, TextParameters) = (identifier, category, textParameters);
        UpdateHashes();
    }

    public LocaleTextContext(string identifier, string category, bool overrideBaseIdentifier, bool overrideNumberSettings, bool truncateDecimals,
        bool abbreviateNumbers, int significantDecimals) : this(identifier, category)
    {
        OverrideBaseIdentifier = overrideBaseIdentifier;
        OverrideNumberSettings = overrideNumberSettings;
        TruncateDecimals = truncateDecimals;
        AbbreviateNumbers = abbreviateNumbers;
        SignificantDecimals = significantDecimals;
    }

    /// <summary>Shares the parameters with the original.</summary>
    public LocaleTextContext(LocaleTextContext original)
    {
        CopyOptions(original);
        UseCultureVariant = original.UseCultureVariant;
        TextParameters = original.TextParameters;
        _identifierParameters = original._identifierParameters;
        UpdateHashes();
    }

    public string Identifier
    {
        get => _identifier;
        set
        {
            _identifier = value;
            UpdateHashes();
        }
    }

    public string Category
    {
        get => _category;
        set
        {
            _category = value;
            UpdateHashes();
        }
    }

    /// <summary>Put into the id before the text is looked up.</summary>
    public object?[]? IdentifierParameters
    {
        get => _identifierParameters;
        set
        {
            _identifierParameters = value;
            UpdateHashes();
        }
    }

    /// <summary>Put into the text: numbers, texts, number boxes, or texts that are looked up themselves.</summary>
    public object?[]? TextParameters { get; set; }

    /// <summary>A number box among the parameters may change at any time, so with them it is found anew.</summary>
    public int IdentifierHash => _identifierParameters is { Length: > 0 }
        ? CalculateIdentifierHash(_identifier, _identifierParameters)
        : _identifierHash ??= CalculateIdentifierHash(_identifier, null);
    public int CategoryHash => _categoryHash ??= CalculateIdentifierHash(_category, null);

    /// <summary>A label that gets this text forgets its own id.</summary>
    public bool OverrideBaseIdentifier { get => _overrideBaseIdentifier; set => _overrideBaseIdentifier = value; }

    /// <summary>The parameters are looked up and formatted even where no number option asks for it.</summary>
    public bool ForceLocalizeParams { get => _forceLocalizeParams; set => _forceLocalizeParams = value; }

    /// <summary>The four number options here hold instead of the label's.</summary>
    public bool OverrideNumberSettings { get => _overrideNumberSettings; set => _overrideNumberSettings = value; }

    /// <summary>Decimals are cut, not rounded.</summary>
    public bool TruncateDecimals { get => _truncateDecimals; set => _truncateDecimals = value; }
    public int SignificantDecimals { get => _significantDecimals; set => _significantDecimals = value; }
    public bool AbbreviateNumbers { get => _abbreviateNumbers; set => _abbreviateNumbers = value; }

    /// <summary>The player's language decides how numbers look, not the machine's.</summary>
    public bool UseCultureVariant { get => _useCultureVariant; set => _useCultureVariant = value; }

    public bool OverrideForceCommas => _overrideForceCommas;

    /// <summary>Numbers from 1000 have group separators.</summary>
    public bool ForceCommas => _forceCommas;

    public static bool IsNullOrEmpty([NotNullWhen(false)] LocaleTextContext? context) => string.IsNullOrEmpty(context?._identifier);

    /// <summary>A text is found by this number; -1 stands for none.</summary>
    public static int CalculateIdentifierHash(string identifier, object?[]? identifierParameters) =>
        string.IsNullOrEmpty(identifier) ? NoHash
        : identifierParameters is { Length: > 0 } ? MurMurHash3.Hash(Localization.StringExtensions.Format(CultureInfo.InvariantCulture, identifier, identifierParameters))
        : MurMurHash3.Hash(identifier);

    public static LocaleTextContext Parse(string text, IFormatProvider? provider) =>
        TryParse(text, provider, out var context) ? context : throw new FormatException("A text is written as \"category/id\".");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, [MaybeNullWhen(false)] out LocaleTextContext result)
    {
        var end = text?.IndexOf('/') ?? -1;
        result = string.IsNullOrEmpty(text) ? new LocaleTextContext() : end > 0 ? new LocaleTextContext(text[(end + 1)..], text[..end]) : null;
        return result != null;
    }

    public void EnableForceCommasOverride(bool isEnabled, bool overrideValue) => (_overrideForceCommas, _forceCommas) = (isEnabled, overrideValue);

    public virtual void UpdateHashes()
    {
        _identifierHash = null;
        _categoryHash = CalculateIdentifierHash(_category, null);
    }

    /// <summary>Keeps its array where that fits.</summary>
    public void ApplyIdentifierParameters(object?[] parameters)
    {
        if (_identifierParameters is not { Length: > 0 } own || own.Length != parameters.Length)
        {
            IdentifierParameters = parameters;
            return;
        }

        parameters.CopyTo(own, 0);
    }

    public void ClearParams()
    {
        Array.Clear(_identifierParameters ?? []);
        Array.Clear(TextParameters ?? []);
        UpdateHashes();
    }

    /// <summary>Takes over id, category and number options, and with them copies of the parameters; nothing of all that for null.</summary>
    public void ValueCopy(LocaleTextContext? original, bool copyParameters = true)
    {
        CopyOptions(original ?? new LocaleTextContext { TruncateDecimals = false, SignificantDecimals = 0 });
        if (copyParameters)
        {
            _identifierParameters = (object?[]?)original?._identifierParameters?.Clone();
            TextParameters = (object?[]?)original?.TextParameters?.Clone();
        }

        UpdateHashes();
    }

    /// <summary>Whether both show the same. A number box may have changed meanwhile, so it never matches.</summary>
    public bool Matches(LocaleTextContext other) =>
        IdentifierHash == other.IdentifierHash && CategoryHash == other.CategoryHash && TextParameters.AreContentsEqual(other.TextParameters);

    public override string ToString() => $"Identifier: {_identifier}({IdentifierHash}), Category: {_category}({CategoryHash})";

    void CopyOptions(LocaleTextContext original)
    {
        _identifier = original._identifier;
        _category = original._category;
        OverrideBaseIdentifier = original.OverrideBaseIdentifier;
        OverrideNumberSettings = original.OverrideNumberSettings;
        TruncateDecimals = original.TruncateDecimals;
        SignificantDecimals = original.SignificantDecimals;
        AbbreviateNumbers = original.AbbreviateNumbers;
    }
}
