using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Factions;

/// <summary>What factions and their ranks are called. What it hands out is shared: copy it before you add parameters.</summary>
public class FactionsLocaleSettings : LocaleSettings
{
    public const int FactionsCapacity = 5;
    public const string FactionsStaticCategory = "factions";

    [Stored] LocaleTextVariants _nameTemplate = new("faction_name_{0}", FactionsStaticCategory);
    [Stored] LocaleTextVariants _pluralNameTemplate = new("faction_people_{0}", FactionsStaticCategory);
    [Stored] LocaleTextContext _loreTemplate = Text("faction_lore_{0}");
    [Stored] LocaleTextContext _rankTemplate = Text("factions_rank_{0}");
    [Stored] LocaleTextContext _overallRankTemplate = Text("factions_standing_{0}");
    [Stored] long _factionIdAmaryn = 1;
    [Stored] long _factionIdVarkesh = 2;
    [Stored] long _factionIdSolvane = 3;
    [Stored] long _factionIdIndependent = -1;

    readonly Dictionary<int, LocaleTextVariants> _cachedFactionNames = new(FactionsCapacity);

    public LocaleTextContext LoreTemplate => _loreTemplate;
    public LocaleTextContext RankTemplate => _rankTemplate;
    public LocaleTextContext OverallRankTemplate => _overallRankTemplate;

    public bool TryGetNameTemplate(bool shortVersion, bool caps, [NotNullWhen(true)] out LocaleTextContext? context) => TryGet(_nameTemplate, shortVersion, caps, out context);

    public bool TryGetNamePluralTemplate(bool shortVersion, bool caps, [NotNullWhen(true)] out LocaleTextContext? context) => TryGet(_pluralNameTemplate, shortVersion, caps, out context);

    /// <summary>The name of one of the factions that texts know by heart. It is made once.</summary>
    public bool TryGetNameInstance(Faction faction, bool shortVersion, bool caps, [NotNullWhen(true)] out LocaleTextContext? context)
    {
        var names = _cachedFactionNames.GetValueOrDefault((int)faction);
        if (TryGet(names, shortVersion, caps, out context))
            return true;
        if (!TryGetNameTemplate(shortVersion, caps, out var template))
            return false;

        context = new LocaleTextContext(template) { IdentifierParameters = [new BoxedInt { IntValue = (int)faction }] };
        switch (shortVersion, caps)
        {
            case (true, true): names.ShortCaps = context; break;
            case (true, false): names.Short = context; break;
            case (false, true): names.FullCaps = context; break;
            default: names.Full = context; break;
        }

        _cachedFactionNames[(int)faction] = names;
        return true;
    }

    public Faction GetFactionForId(long factionId) => factionId == _factionIdAmaryn ? Faction.Amaryn
        : factionId == _factionIdVarkesh ? Faction.Varkesh
        : factionId == _factionIdSolvane ? Faction.Solvane
        : factionId == _factionIdIndependent ? Faction.None : Faction.Undefined;

    static bool TryGet(LocaleTextVariants names, bool shortVersion, bool caps, [NotNullWhen(true)] out LocaleTextContext? context)
    {
        LocaleTextContext? found = null;
        context = names.TryGetNameTemplate(shortVersion, caps, ref found!) ? found : null;
        return context != null;
    }

    static LocaleTextContext Text(string identifier) => new(identifier, FactionsStaticCategory) { OverrideBaseIdentifier = true };
}
