/*
 * Turns officers and rank numbers into localized text and caches each result for the life of the
 * process. Initialize has to come first and keeps the settings of its first call. Both getters
 * look in their static dictionary before they localize through With.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Officers.QATools;

/// <summary>Officers and their ranks in words and numbers, for lists of developers.</summary>
public static class OfficersCheatLocaleUtilities
{
    const string NoData = "- no data -";

    static readonly Dictionary<long, string> _officerNames = [];
    static readonly Dictionary<int, string> _officerRankNames = [];

    static LocaleTextContext? _officerNameShort;
    static LocaleTextContext? _officerRankTemplate;

    public static void Initialize(OfficersLocaleSettings localeSettings)
    {
        _officerNameShort ??= new LocaleTextContext(localeSettings.OfficerShortName);
        _officerRankTemplate ??= new LocaleTextContext(localeSettings.OfficerRankTemplate);
    }

    /// <summary>Empty before <see cref="Initialize"/>.</summary>
    public static string GetOfficerName(Officer? officer)
    {
        if (_officerNameShort == null)
            return "";
        if (officer == null)
            return NoData;

        // The Id alone is the key: an officer with a known Id gets the text made first, even if
        // its spec differs.
        if (!_officerNames.TryGetValue(officer.Id, out var name))
            _officerNames[officer.Id] = name = $"{officer.Spec.OfficerType} - {With(_officerNameShort, officer.Spec.IdRefs.LocaId)} ({officer.Id})";
        return name;
    }

    /// <inheritdoc cref="GetOfficerName"/>
    public static string GetOfficerRankName(int rank)
    {
        if (_officerRankTemplate == null)
            return "";

        if (!_officerRankNames.TryGetValue(rank, out var name))
            _officerRankNames[rank] = name = With(_officerRankTemplate, rank);
        return name;
    }

    static string With(LocaleTextContext text, object id)
    {
        // The context is shared between calls, so the parameters of the call before are cleared
        // before the new id goes in.
        text.ClearParams();
        text.IdentifierParameters = [id];
        return LocaleUtilities.Localize(text, false, false);
    }
}
