using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.TextSuggestion;

/// <summary>
/// Knows all stars by the names that the player reads, in the order of the galaxy, and finds them by the Latin spelling, too: a friend may have written it.
/// They are put together over some frames.
/// </summary>
public sealed class SystemNameTextSuggester : TextSuggester
{
    const int NamesEachFrame = 300;

    readonly LocaleTextContext _selectedStarNameContext = new("title_{0}", "entity");
    readonly LocaleTextContext _latinNameContext = new("latin_title_{0}", "entity");
    readonly List<string> _latinNames = [];

    Action? _onPreparationCompleted;
    Routine? _gathering;

    protected override bool IgnoreCase => true;

    static OptimisedGalaxy? Galaxy => GameWorldManager.Instance.Galaxy;

    /// <summary>0 when no star has this name.</summary>
    public long GetNodeIdForSystemName(string systemName)
    {
        if (Galaxy is not { } galaxy || galaxy.NodeIds.Count != _allPossibleWords.Count)
            return 0;
        var index = IndexOf(_allPossibleWords, systemName) is >= 0 and var found ? found : IndexOf(_latinNames, systemName);
        return index < 0 ? 0 : galaxy.NodeIds[index];
    }

    public override void Clear()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= Begin;
        if (_gathering != null)
            Hub.Coroutine.StopCoroutine(_gathering);
        (_gathering, _onPreparationCompleted) = (null, null);
        _latinNames.Clear();
        base.Clear();
    }

    protected override bool Contains(int index, string text, StringComparison comparison) => base.Contains(index, text, comparison) || _latinNames[index].Contains(text, comparison);

    protected override void GatherAllPossibleWords(Action onCompleted)
    {
        _onPreparationCompleted = onCompleted;
        if (Galaxy is { TransIds.Count: > 0 })
            Begin();
        else
            LifecycleManagerEvents.GameSessionStartedEvent += Begin;
    }

    static int IndexOf(List<string> names, string name) => names.FindIndex(known => string.Equals(known, name, StringComparison.OrdinalIgnoreCase));

    void Begin()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= Begin;
        _gathering = Gather(Galaxy!).RunApart();
    }

    IEnumerator Gather(OptimisedGalaxy galaxy)
    {
        _allPossibleWords = new List<string>(galaxy.TransIds.Count);
        _latinNames.Clear();
        foreach (var id in galaxy.TransIds)
        {
            if (_allPossibleWords.Count % NamesEachFrame == NamesEachFrame - 1)
                yield return null;
            _selectedStarNameContext.IdentifierParameters = _latinNameContext.IdentifierParameters = [id];
            _allPossibleWords.Add(LocaleUtilities.Localize(_selectedStarNameContext, false, false));
            _latinNames.Add(LocaleUtilities.Localize(_latinNameContext, false, false));
        }

        _gathering = null;
        _onPreparationCompleted?.Invoke();
    }
}
