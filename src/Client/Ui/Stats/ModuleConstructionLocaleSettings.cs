namespace Vantro.Orvex.Starbase;

/// <summary>The words of the screens that build and upgrade modules.</summary>
public class ModuleConstructionLocaleSettings : SettingsAsset
{
    const string Category = "starbase_modules";

    [Stored] LocaleTextContext _nameFull = Text("starbase_module_{0}_name");
    [Stored] LocaleTextContext _nameFullCaps = Text("starbase_module_{0}");
    [Stored] LocaleTextContext _nameShort = Text("starbase_module_{0}_name");
    [Stored] LocaleTextContext _nameShortCaps = Text("starbase_module_{0}");
    [Stored] LocaleTextContext _loreContext = new("starbase_module_{0}_description", Category);

    /// <summary>Which spelling of "level" they use.</summary>
    [Stored] TextOptions _levelLabelOptions = new();

    /// <summary>A copy each time.</summary>
    public LocaleTextContext LoreContext => new(_loreContext);
    public TextOptions LevelLabelOptions => _levelLabelOptions;

    /// <returns>Whether there is such a name.</returns>
    public bool TryGetNameContext(bool shortVersion, bool caps, out LocaleTextContext name)
    {
        name = shortVersion ? caps ? _nameShortCaps : _nameShort : caps ? _nameFullCaps : _nameFull;
        return !LocaleTextContext.IsNullOrEmpty(name);
    }

    static LocaleTextContext Text(string id) => new(id, Category, true, false, true, false, 2);
}
