namespace Vantro.Orvex.Factions;

/// <summary>What a star system is called, and who rules it.</summary>
public static class SystemWords
{
    static readonly FactionsLocaleSettings s_factions = SettingsAsset.Create<FactionsLocaleSettings>();

    public static LocaleTextContext StarOf(GalaxyNode node) => new("title_{0}", "entity") { IdentifierParameters = [node.TranslationId], OverrideBaseIdentifier = true };

    public static LocaleTextContext StarAndLevelOf(GalaxyNode node) =>
        new("system_with_level", "navigation", [LocaleUtilities.Localize(StarOf(node), false, false), node.Level]) { OverrideBaseIdentifier = true };

    /// <summary>Null where nobody rules.</summary>
    public static FactionsData? FactionOf(GalaxyNode node) =>
        FactionsManager.Instance.TryGetFaction(node.FactionAlignmentID, out var faction) && faction.RefId != null ? faction : null;

    public static LocaleTextContext NameOf(FactionsData? faction) => faction?.RefId is { } names && s_factions.TryGetNameTemplate(false, false, out var template)
        ? new(template) { IdentifierParameters = [names.LocaId] }
        : new("navigation_neutral_space", "navigation") { OverrideBaseIdentifier = true };

    public static LocaleTextContext WhereToMeet(FactionsData faction) => FactionsManager.TryFindNearestStar(faction.ID, out var star)
        ? new("factions_where_star", FactionsLocaleSettings.FactionsStaticCategory, [LocaleUtilities.Localize(StarOf(star), false, false)])
        : new("factions_where", FactionsLocaleSettings.FactionsStaticCategory);
}
