/*
 * Keeps the texts and number styles of one stat, and builds its text identifiers from the keys of
 * its domain and stat. GenerateIds makes a name and a description, each in plain, caps, short and
 * short caps form, and passes them to the base class through SetTexts. The two presentation
 * contexts tell a label how to write the value and the difference. The parameter lists name other
 * settings, whose stat types tell a row which values its description needs.
 */
namespace Vantro.Orvex.Stats;

/// <summary>What a stat is called, and how its number and a change of it are written.</summary>
public class StatLocaleSetting : NamedLocaleSettings
{
    public const string NameIdTemplate = "stats_{0}_{1}";
    public const string DescIdTemplate = "stats_{0}_{1}_desc";
    public const string CapsIdTemplate = "{0}_caps";
    public const string ShortIdTemplate = "{0}_short";
    public const string StatsLocaleCategory = "stats";
    public const string NoData = "stats_no_data_caps";

    /// <summary>
    /// The key that GenerateIds takes as a sign that a domain or a stat has no usable name.
    /// </summary>
    const string NoKey = "NULL";

    [Stored] Domain _domain;
    [Stored] StatType _statType;
    [Stored] NumberPresentationStyle _valuePresentationStyle;
    [Stored] NumberPresentationStyle _diffNumberPresentationStyle = NumberPresentationStyle.PercentageValue;

    /// <summary>Less is better.</summary>
    [Stored] bool _overrideDisplayDiffAsPositive;

    /// <summary>The stats whose values go into the description.</summary>
    [Stored(Optional = true)] StatLocaleSetting?[]? _shortDescriptionParams;

    /// <inheritdoc cref="_shortDescriptionParams"/>
    [Stored(Optional = true)] StatLocaleSetting?[]? _fullDescriptionParams;
    [Stored(Optional = true)] NumberPresentationLocaleSettings? _numberPresentationLocaleSettings;
    [Stored] LocaleTextContext _fallbackContext = new("single_value", "numbers");
    [Stored] bool _generated;

    public StatLocaleSetting() : base(StatsLocaleCategory)
    {
    }

    public StatType StatType => _statType;
    public bool OverrideDisplayDiffAsPositive => _overrideDisplayDiffAsPositive;
    public bool Generated => _generated;

    /// <summary>
    /// Without number settings, the value and the difference share one fallback context, so the
    /// difference is then not forced to show its sign.
    /// </summary>
    public LocaleTextContext ValuePresentationContext => _numberPresentationLocaleSettings == null ? _fallbackContext
        : _numberPresentationLocaleSettings.GetContext(_valuePresentationStyle, SignedNumberVariant.Default, false);

    /// <summary>Writes the difference with its sign.</summary>
    public LocaleTextContext DiffPresentationContext => _numberPresentationLocaleSettings == null ? _fallbackContext
        : _numberPresentationLocaleSettings.GetContext(_diffNumberPresentationStyle, SignedNumberVariant.ForceShowSign, false);

    /// <summary>
    /// No list counts as no parameters.
    /// </summary>
    public int GetParamCount(bool useShortLabel) => (useShortLabel ? _shortDescriptionParams : _fullDescriptionParams)?.Length ?? 0;

    public bool TryGetDescriptionParamTypes(bool shortVersion, ref StatType[]? statTypes)
    {
        // Cleared first, so that a caller's old array does not survive when there is no list.
        statTypes = null;
        if ((shortVersion ? _shortDescriptionParams : _fullDescriptionParams) is not { } settings)
            return false;

        statTypes = new StatType[settings.Length];
        for (var i = 0; i < settings.Length; i++)
        {
            if (settings[i] == null)
            {
                Debug.LogErrorFormat((int)OrvexLogGroups.Ships, "StatLocaleSetting::TryGetDescriptionParamTypes - Asked for {0} version, but entry {1} is null! Earlying out.",
                    shortVersion ? "short" : "full", i);
                // The array is already assigned here: entries before the gap are filled, and the
                // rest hold the default stat type. Only the result tells this from a complete
                // list.
                return false;
            }

            statTypes[i] = settings[i]!.StatType;
        }

        return true;
    }

    /// <summary>Names all texts by the rules for stats.</summary>
    public override void GenerateIds()
    {
        var (domain, stat) = (_domain.Key, _statType.Key);
        // The texts are set even when a key is missing; _generated and the error then mark them as
        // unusable.
        SetTexts(Forms(string.Format(NameIdTemplate, domain, stat)), Forms(string.Format(DescIdTemplate, domain, stat)));
        _generated = domain != NoKey && stat != NoKey;
        if (!_generated)
        {
            Debug.LogError($"Unable to generate IDs for object named {Name} with stat type {_statType.Value} or domain type {_domain.Value} – check that both of these values are handled in the data enum.");
        }
    }

    static TextForms Forms(string identifier)
    {
        // The short form is made first and the caps ending added to it: stats_a_b gives
        // stats_a_b_caps, stats_a_b_short and stats_a_b_short_caps. The order of the endings is
        // part of the identifier.
        var brief = string.Format(ShortIdTemplate, identifier);
        return new(Text(identifier), Text(string.Format(CapsIdTemplate, identifier)), Text(brief), Text(string.Format(CapsIdTemplate, brief)));
    }

    static LocaleTextContext Text(string identifier) => new(identifier, StatsLocaleCategory) { OverrideBaseIdentifier = true };
}
