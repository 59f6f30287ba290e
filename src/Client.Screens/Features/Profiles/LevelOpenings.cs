using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>What the levels of the player open, as the servers' settings have it.</summary>
public static class LevelOpenings
{
    static readonly LocaleTextContext StarName = new("title_{0}", "entity");

    /// <summary>
    /// What has opened since a level; if nothing has, what opens next; and once everything is open, how far the next level is. Null at the highest one.
    /// </summary>
    public static LocaleTextContext? Tell(int before, int level)
    {
        var ahead = All().Where(opening => opening.Level > before).ToLookup(static opening => opening.Level, static opening => opening.Name);
        var opened = ahead.Where(names => names.Key <= level).OrderBy(static names => names.Key).SelectMany(static names => names).ToList();
        if (opened.Count > 0)
            return Text("toast_level_opens", LocaleUtilities.List(opened));
        if (ahead.MinBy(static names => names.Key) is { } next)
            return Text("toast_level_next", next.Key, LocaleUtilities.List(next));
        return OrvexApp.Service<SpecService>().GetUserXpSpec(level + 1) is { } goal ? Text("toast_level_way", goal.XpThreshold - (long)(LocalPlayer.Profile?.Xp ?? 0), goal.Level) : null;
    }

    static IEnumerable<(int Level, string Name)> All()
    {
        if (!LocalPlayer.HasAlliance && AllianceManager.Instance.GetAllianceConfig() is { } alliances)
            yield return (alliances.CreationMinimumLevel, Name("level_opens_alliance"));
        if (!ChallengeManager.Instance.IsToAFeatureDisabled())
            yield return (ChallengeManager.Instance.MinimumLevelRequired, Name("level_opens_ladders"));
        if (OrvexApp.Service<PlatformSettingsService>().PlatformConfig?.FeaturesConfig is { } features)
            yield return (features.SuperHighwaysVisibilityMinLevel, Name("level_opens_lanes"));

        var fleets = OrvexApp.Service<FleetService>();
        yield return (fleets.MiningPVPUnlockLevel, Name("level_opens_mines"));
        yield return (fleets.PVPShipOnShipUnlockLevel, Name("level_opens_ships"));
        yield return (fleets.PVPStarbaseUnlockLevel, Name("level_opens_stations"));
        foreach (var star in OrvexApp.Service<WaveDefenseService>().Stars)
            if (star.ChallengeSpec is { } waves)
                yield return (waves.RequiredLevel, Name("level_opens_waves", LocaleUtilities.Localize(new LocaleTextContext(StarName) { IdentifierParameters = [star.GalaxyNode.TranslationId ?? 0] }, false, false)));
    }

    static string Name(string identifier, params object[] parameters) => LocaleUtilities.Localize(Text(identifier, parameters), false, false);

    static LocaleTextContext Text(string identifier, params object[] parameters) => new(identifier, "toasts") { TextParameters = parameters };
}
