using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>What the player has typed so far, and where suggestions come from.</summary>
public class TextSuggestionListWidgetContext : IReactiveObservable
{
    public static class ReactiveFlags
    {
        public const int CurrentTypedText = 1;
        public const int TextPredictor = 2;
    }

    string _currentTypedText = "";

    /// <summary>Gets the word that the player has chosen.</summary>
    public Action<string>? OnTextSuggestionButtonPressed;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>Whether there are suggestions before anything was typed.</summary>
    public bool ShouldPopulateListAtStart { get; set; } = true;

    /// <summary>Where the shown words stand among all.</summary>
    public List<int> SuggestionIndices { get; set; } = [];
    public TextSuggester? TextSuggester { get; set; }
    public LocaleTextContext? LoadingSuggestionsTextLocaleContext { get; set; }
    public LocaleTextContext? NoSuggestionsTextLocaleContext { get; set; }

    public string CurrentTypedText { get => _currentTypedText; set => DirtyFlagsObservable.Set(ref _currentTypedText, value, ReactiveFlags.CurrentTypedText); }
}
