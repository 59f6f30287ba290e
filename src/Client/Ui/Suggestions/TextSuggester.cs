/*
 * Keeps a list of words and searches it for typed text. Initialize either has the subclass gather
 * the words, which ends with its callback, or takes a finished list; both go from Loading to Done
 * and raise DataStatusUpdated. Searches give results only in Done, and Clear goes back to Unknown.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.TextSuggestion;

/// <summary>Knows all words that a field takes, and finds those that contain what was typed.</summary>
public abstract class TextSuggester
{
    protected List<string> _allPossibleWords = [];

    List<string> _suggestions = [];

    public HubEvent<DataStatus> DataStatusUpdated;

    public DataStatus SuggestionsDataStatus { get; private set; } = DataStatus.Unknown;
    public bool IsInitialized => SuggestionsDataStatus != DataStatus.Unknown;
    protected abstract bool IgnoreCase { get; }

    public void Initialize()
    {
        SetStatus(DataStatus.Loading);
        // The status stays Loading until the subclass calls the callback, so
        // GatherAllPossibleWords has to call it even if it finds no words.
        GatherAllPossibleWords(AfterAllPossibleWordsGathered);
    }

    public virtual void Initialize(List<string> allPossibleWords)
    {
        SetStatus(DataStatus.Loading);
        // Keeps the given list itself and not a copy, so Clear empties the caller's list as well.
        _allPossibleWords = allPossibleWords;
        AfterAllPossibleWordsGathered();
    }

    public virtual void Clear()
    {
        _allPossibleWords.Clear();
        SetStatus(DataStatus.Unknown);
    }

    public List<string> RetrieveSuggestions(string? text, int maxNumberSuggestions) => RetrieveSuggestions(text, out _, maxNumberSuggestions);

    /// <summary>Finds them in the order of the words. The list is the suggester's own, and filled anew by the next search.</summary>
    /// <param name="suggestionsIndices">Where each stands among all words.</param>
    public List<string> RetrieveSuggestions(string? text, out List<int> suggestionsIndices, int maxNumberSuggestions)
    {
        suggestionsIndices = [];
        if (SuggestionsDataStatus != DataStatus.Done)
        {
            Debug.LogError($"Suggestions not loaded yet, none can be returned. Suggestions status: {SuggestionsDataStatus}");
            return [];
        }

        _suggestions.Clear();
        var comparison = IgnoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal;
        // Stops once enough are found. Among arrow, barrel and narrow, "row" with a limit of 5
        // gives arrow and narrow with the indices 0 and 2; with a limit of 1, only arrow.
        for (var i = 0; i < _allPossibleWords.Count && _suggestions.Count < maxNumberSuggestions; i++)
        {
            if (!Contains(i, text ?? "", comparison))
                continue;
            _suggestions.Add(_allPossibleWords[i]);
            suggestionsIndices.Add(i);
        }

        return _suggestions;
    }

    protected abstract void GatherAllPossibleWords(Action onCompleted);

    /// <param name="index">Which of all words.</param>
    protected virtual bool Contains(int index, string text, StringComparison comparison) => _allPossibleWords[index].Contains(text, comparison);

    void AfterAllPossibleWordsGathered()
    {
        // A new list, so that results handed out before the words changed are not overwritten by
        // the next search.
        _suggestions = [];
        SetStatus(DataStatus.Done);
    }

    void SetStatus(DataStatus status)
    {
        // Stored before raising, so that listeners who search at once already find the new status.
        SuggestionsDataStatus = status;
        DataStatusUpdated.Raise(status);
    }
}
