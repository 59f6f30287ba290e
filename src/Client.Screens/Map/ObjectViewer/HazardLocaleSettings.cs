namespace Vantro.Orvex.ObjectViewer;

/// <summary>The names of what harms ships in some systems.</summary>
public class HazardLocaleSettings : SettingsAsset
{
    // The longer ones take the hazard's level.
    [Stored] LocaleTextContext _hazardTypeALocaleTextContext = Hud("hazard_type_a_name_level");
    [Stored] LocaleTextContext _hazardTypeAShortLocaleTextContext = Hud("hazard_type_a_name");
    [Stored] LocaleTextContext _hazardTypeBLocaleTextContext = Hud("hazard_type_b_name_level");
    [Stored] LocaleTextContext _hazardTypeBShortLocaleTextContext = Hud("hazard_type_b_name");
    [Stored] LocaleTextContext _hazardTypeCLocaleTextContext = Hud("hazard_type_c_name_level");
    [Stored] LocaleTextContext _hazardTypeCShortLocaleTextContext = Hud("hazard_type_c_name");
    [Stored] LocaleTextContext _hazardTypeDLocaleTextContext = Hud("hazard_type_d_name_level");
    [Stored] LocaleTextContext _hazardTypeDShortLocaleTextContext = Hud("hazard_type_d_name");
    [Stored] LocaleTextContext _hazardExplanation = Hud("hazard_galaxy_view_tooltip");
    [Stored] LocaleTextContext _hazardDetailedExplanation = Hud("hazard_galaxy_view_detailed_tooltip");
    [Stored] LocaleTextContext _percentageValueTextContext = new("number_percent", "numbers");

    public LocaleTextContext HazardExplanation => _hazardExplanation;
    public LocaleTextContext HazardDetailedExplanation => _hazardDetailedExplanation;
    public LocaleTextContext PercentageValueTextContext => _percentageValueTextContext;

    /// <summary>Null for a kind that has no name.</summary>
    public LocaleTextContext? GetHazardTextContextByType(HazardSpec? spec, bool shortName)
    {
        if (spec == null)
        {
            Debug.LogError("Hazard Spec is null");
            return null;
        }

        return spec.Type.Value switch
        {
            HazardType.Values.TypeA => shortName ? _hazardTypeAShortLocaleTextContext : _hazardTypeALocaleTextContext,
            HazardType.Values.TypeB => shortName ? _hazardTypeBShortLocaleTextContext : _hazardTypeBLocaleTextContext,
            HazardType.Values.TypeC => shortName ? _hazardTypeCShortLocaleTextContext : _hazardTypeCLocaleTextContext,
            HazardType.Values.TypeD => shortName ? _hazardTypeDShortLocaleTextContext : _hazardTypeDLocaleTextContext,
            _ => null
        };
    }

    static LocaleTextContext Hud(string identifier) => new(identifier, "hud");
}
