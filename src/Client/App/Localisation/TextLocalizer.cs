using System;
using System.Globalization;

namespace Vantro.Client.UI;

/// <summary>Writes a text of the game into the label beside it, in the player's language and with its numbers.</summary>
[WritesTexts(nameof(text))]
public class TextLocalizer : GraphicLocalizer<Label, string>
{
    /// <summary>What the label says from the start. Content writes it as the label's own text, "@category/id".</summary>
    [Stored] LocaleTextContext text = null!;
    [Stored] TextCase m_case;
    [Stored] bool m_abbreviateNumbers;
    [Stored] bool m_truncateDecimals = true;
    [Stored] int m_significantDecimals = 2;
    [Stored] bool m_forceCommas;
    [Stored] bool m_forceLocalizeParams;

    /// <summary>Numbers look as the player's language has them, whatever the machine speaks.</summary>
    [Stored] bool m_useCultureVariant = true;
    [Stored(Optional = true)] AlignmentSettings? _alignmentSettings;

    readonly TextArguments _arguments = new();
    string _categoryName = "";
    object?[]? _args;
    int[] _argHashCodes = [];
    NumberOptions? _ownOptions;
    bool? _ownForceCommas;
    bool _textOverride;

    public enum TextCase { Default = 0, ToUpper = 1, ToLower = 2 }

    readonly record struct NumberOptions(bool Abbreviate, bool Truncate, int Decimals, bool UseCultureVariant);

    /// <summary>The label has its text. A handler is held once.</summary>
    public HubEvent TextParamsBoundEvent;

    public bool AbbreviateNumbers
    {
        get => m_abbreviateNumbers;
        set
        {
            if (m_abbreviateNumbers == value)
                return;
            m_abbreviateNumbers = value;
            ForceLocalize();
        }
    }

    public virtual bool TruncateDecimals
    {
        get => m_truncateDecimals;
        set
        {
            m_truncateDecimals = value;
            ForceLocalize();
        }
    }

    public virtual int SignificantDecimals { get => m_significantDecimals; set => m_significantDecimals = value; }

    /// <summary>Parameters that are texts themselves are looked up, whatever the number options say.</summary>
    public virtual bool ForceLocalizeParams
    {
        get => m_forceLocalizeParams;
        set
        {
            m_forceLocalizeParams = value;
            ForceLocalize();
        }
    }

    NumberOptions Options
    {
        get => new(m_abbreviateNumbers, m_truncateDecimals, m_significantDecimals, m_useCultureVariant);
        set => (m_abbreviateNumbers, m_truncateDecimals, m_significantDecimals, m_useCultureVariant) = value;
    }

    /// <summary>Cuts, doesn't round. What a single lacks of its last digit isn't cut: 0.01 is no 0.00.</summary>
    public static double TruncateDecimalDigits(double sourceValue, int significantDigits)
    {
        // Beyond this a number has no decimals that a decimal could hold.
        if (!(Math.Abs(sourceValue) < 1e15))
            return sourceValue;

        var exact = Math.Round((decimal)sourceValue, significantDigits + 4);
        return (double)(exact - exact % (1 / (decimal)Math.Pow(10, significantDigits)));
    }

    public string GetCategoryName() => _categoryName;

    public void SetCategoryName(string categoryName)
    {
        if (categoryName == _categoryName)
            return;

        _categoryName = categoryName;
        ForceLocalize();
    }

    /// <summary>Takes over a whole text; null changes nothing. Options that it doesn't set are the label's own again.</summary>
    public virtual void SetContext(LocaleTextContext? context)
    {
        if (context == null)
            return;

        _categoryName = context.Category;
        if (context.OverrideBaseIdentifier && !string.IsNullOrEmpty(context.Identifier))
            m_identifier = context.Identifier;
        TakeOptions(context);
        SetLocalTextParameters(context.TextParameters);

        dirty = false;
        Identifier = context.IdentifierParameters is { Length: > 0 } parameters
            ? Localization.StringExtensions.Format(CultureInfo.InvariantCulture, context.Identifier, parameters)
            : context.Identifier;
        ForceLocalize();
    }

    public void SetTextParameters(params object?[]? args)
    {
        SetLocalTextParameters(args);
        Localize();
    }

    /// <summary>Counts from the next time that the text is shown. Null changes nothing.</summary>
    public virtual void SetLocalTextParameters(object?[]? args)
    {
        if (args == null)
            return;

        // A box may be the same and hold another number.
        var hashCodes = Array.ConvertAll(args, static arg => arg?.GetHashCode() ?? 0);
        dirty |= _args == null || !hashCodes.AsSpan().SequenceEqual(_argHashCodes);
        (_args, _argHashCodes) = (args, hashCodes);
    }

    /// <summary>Forgets them. What stands there stays until there are others: it may still be fading out.</summary>
    public virtual void ClearTextParameters() => _args = null;

    /// <summary>Shows words that are no text of the game, until <see cref="ClearTextOverride"/>.</summary>
    public void OverrideLocalizedText(string literal)
    {
        _textOverride = true;
        if (Target != null)
            Target.Text = literal;
    }

    public void ClearTextOverride()
    {
        if (!_textOverride)
            return;

        _textOverride = false;
        ForceLocalize();
    }

    public override void Localize()
    {
        if (!Enabled || !dirty || _textOverride || Target == null)
            return;

        Target.Text = Localizer.InCase(Fill(Find()), m_case);
        var align = Target.Align;
        if (_alignmentSettings != null && _alignmentSettings.OverrideAlignment(LanguageManager.Instance.SelectedLanguage, ref align))
            Target.Align = align;
        dirty = false;
        TextParamsBoundEvent.Raise();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (text.IsNullOrEmpty())
            return;

        // A label that was hidden until now may have got its parameters already.
        SetContext(text);
        SetIdentifierParams(earlyIdentifierParams);
    }

    /// <summary>One text at a time: the others of this label rest.</summary>
    protected override void OnEnabled()
    {
        foreach (var sibling in SceneObject.GetComponents<TextLocalizer>())
        {
            if (sibling == this)
                continue;
            sibling.Enabled = false;
            sibling.SetDirty();
        }

        base.OnEnabled();
    }

    void TakeOptions(LocaleTextContext context)
    {
        if (context.OverrideNumberSettings)
        {
            _ownOptions ??= Options;
            Options = new NumberOptions(context.AbbreviateNumbers, context.TruncateDecimals, context.SignificantDecimals, context.UseCultureVariant);
        }
        else if (_ownOptions is { } own)
            Options = own;

        if (context.OverrideForceCommas)
        {
            _ownForceCommas ??= m_forceCommas;
            m_forceCommas = context.ForceCommas;
        }
        else if (_ownForceCommas is { } own)
            m_forceCommas = own;
    }

    /// <summary>What has no category is a text already. A missing text shows its id, but one that waits for the rest of its id, or for what belongs into its places, is empty.</summary>
    string Find()
    {
        if (string.IsNullOrEmpty(Identifier) || string.IsNullOrEmpty(_categoryName))
            return Identifier;
        if (Identifier.Contains('{'))
            return "";

        var found = LocaleUtilities.Localize(IdentifierHash, _categoryName);
        if (_args == null && found?.Contains('{') == true)
            return "";
        return string.IsNullOrEmpty(found) ? Identifier : found;
    }

    string Fill(string found)
    {
        if (_args == null || string.IsNullOrEmpty(found))
            return found;

        var options = new NumberLocaleSettings(m_abbreviateNumbers, m_truncateDecimals, m_significantDecimals);
        var needsWork = m_abbreviateNumbers || m_truncateDecimals || m_forceCommas || m_forceLocalizeParams || Array.Exists(_args, static one => one is LocaleTextContext);
        var parameters = needsWork ? _arguments.Convert(_args, options, m_forceCommas) : _args;
        try
        {
            return m_useCultureVariant
                ? Localization.StringExtensions.Format(LocaleUtilities.GetCurrentCulture(), found, parameters)
                : Localization.StringExtensions.Format(found, parameters);
        }
        catch (FormatException exception)
        {
            Debug.LogErrorFormat(this, "Trying to output:`{0}` with {1} parameters on {2}\n\n{3}", found, parameters.Length, SceneObject.Name, exception);
            return found;
        }
    }
}
