using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.TextSuggestion;

/// <summary>Knows the servers of one region at a time by their names.</summary>
public sealed class ServerNameTextSuggester : TextSuggester
{
    readonly Dictionary<uint, List<string>> _regionServerNames = [];

    protected override bool IgnoreCase => true;

    /// <param name="localeContext">The text that names a server by its id.</param>
    /// <param name="defaultRegion">One that has servers.</param>
    public void Initialize(IReadOnlyCollection<Instance> serverInstances, LocaleTextContext localeContext, uint defaultRegion)
    {
        if (serverInstances.Count == 0)
            return;

        _regionServerNames.Clear();
        foreach (var region in serverInstances.GroupBy(static server => server.Region.Num))
            _regionServerNames[region.Key] = region.Select(server => LocaleUtilities.Localize(new LocaleTextContext(localeContext) { IdentifierParameters = [server.Id] }, false, false)).ToList();
        Initialize(_regionServerNames[defaultRegion]);
    }

    public void SwapRegion(uint regionCode)
    {
        if (IsInitialized && _regionServerNames.TryGetValue(regionCode, out var names))
            _allPossibleWords = names;
        else
            Debug.LogError("Cannot switch region code as code does not exist in dictionary.");
    }

    /// <inheritdoc cref="TextSuggester.RetrieveSuggestions(string, out List{int}, int)"/>
    public List<string> RetrieveSuggestions(uint regionCode, string text, out List<int> suggestionsIndices, int maxNumberSuggestions)
    {
        SwapRegion(regionCode);
        return RetrieveSuggestions(text, out suggestionsIndices, maxNumberSuggestions);
    }

    public override void Clear()
    {
        base.Clear();
        _regionServerNames.Clear();
    }

    protected override void GatherAllPossibleWords(Action onCompleted) => onCompleted();
}
