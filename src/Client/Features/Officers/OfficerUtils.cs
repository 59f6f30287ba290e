namespace Vantro.Orvex.Officers;

/// <summary>Officers' names, for code that writes them into other words.</summary>
public static class OfficerUtils
{
    /// <summary>A captain's manoeuvre, what an officer does on the bridge, and below deck.</summary>
    public const int MaxAbilityNum = 3;

    static readonly LocaleTextContext OfficerLongName = new("officer_name_{0}", OfficersLocaleSettings.OfficerNamesCategory);
    static readonly LocaleTextContext OfficerShortName = new("officer_name_short_{0}", OfficersLocaleSettings.OfficerShortNamesCategory);

    public static string GetOfficerLongName(long officerId) => Name(OfficerLongName, officerId);
    public static string GetOfficerShortName(long officerId) => Name(OfficerShortName, officerId);

    /// <summary>Tells in full what an ability does: what it is worth, what it is at best, and how many steps there are.</summary>
    public static object[] GetAbilityTextParameters(IBuffData ability, double value, float chance)
    {
        var (mostValue, mostChance) = ability is SynergyBuffData manoeuvre ? (manoeuvre.BestValue, manoeuvre.BestChance) : (ability.MaxValue, ability.MaxChance);
        return ability.RankedType == BuffRankedValueType.Chance ? [chance, mostChance, ability.MaxRank] : [(float)value, (float)mostValue, ability.MaxRank];
    }

    static string Name(LocaleTextContext template, long officerId) => LocaleUtilities.Localize(new LocaleTextContext(template) { IdentifierParameters = [officerId] }, false, false);
}
