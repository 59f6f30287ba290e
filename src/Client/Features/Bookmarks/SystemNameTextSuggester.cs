using System;
using System.Collections;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.TextSuggestion;

/// <summary>Knows all stars by the names that the player reads, in the order of the galaxy. They are put together over some frames.</summary>
public sealed class SystemNameTextSuggester : TextSuggester
{
    const int NamesEachFrame = 300;

    readonly LocaleTextContext _selectedStarNameContext = new("title_{0}", "entity");

    Action? _onPreparationCompleted;
    Routine? _gathering;

    protected override bool IgnoreCase => true;

    static OptimisedGalaxy? Galaxy => GameWorldManager.Instance.Galaxy;

    /// <summary>0 when no star has this name.</summary>
    public long GetNodeIdForSystemName(string systemName)
    {
        if (Galaxy is not { } galaxy || galaxy.NodeIds.Count != _allPossibleWords.Count)
            return 0;
        var index = _allPossibleWords.FindIndex(word => string.Equals(word, systemName, StringComparison.OrdinalIgnoreCase));
        return index < 0 ? 0 : galaxy.NodeIds[index];
    }

    public override void Clear()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= Begin;
        if (_gathering != null)
            Hub.Coroutine.StopCoroutine(_gathering);
        (_gathering, _onPreparationCompleted) = (null, null);
        base.Clear();
    }

    protected override void GatherAllPossibleWords(Action onCompleted)
    {
        _onPreparationCompleted = onCompleted;
        if (Galaxy is { TransIds.Count: > 0 })
            Begin();
        else
            LifecycleManagerEvents.GameSessionStartedEvent += Begin;
    }

    void Begin()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= Begin;
        _gathering = Gather(Galaxy!).RunApart();
    }

    IEnumerator Gather(OptimisedGalaxy galaxy)
    {
        _allPossibleWords = new List<string>(galaxy.TransIds.Count);
        foreach (var id in galaxy.TransIds)
        {
            if (_allPossibleWords.Count % NamesEachFrame == NamesEachFrame - 1)
                yield return null;
            _selectedStarNameContext.IdentifierParameters = [id];
            _allPossibleWords.Add(LocaleUtilities.Localize(_selectedStarNameContext, false, false));
        }

        _gathering = null;
        _onPreparationCompleted?.Invoke();
    }
}
