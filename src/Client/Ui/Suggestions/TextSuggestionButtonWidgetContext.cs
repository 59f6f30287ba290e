/*
 * Carries the state of one suggestion button. Writing a property passes its flag to the
 * observable, through which the bound widget hears of changes.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>A word to choose.</summary>
public class TextSuggestionButtonWidgetContext : IReactiveObservable
{
    /// <summary>
    /// Each flag is a bit of its own, so several changes fit into one number: Index and ButtonLabel
    /// together give 5.
    /// </summary>
    public static class ReactiveFlags
    {
        public const int Index = 1;
        public const int Enabled = 2;
        public const int ButtonLabel = 4;
    }

    string _buttonLabel = "";

    /// <summary>Gets its place and its word.</summary>
    public Action<int, string>? OnButtonPressed;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public int Index { get; set => DirtyFlagsObservable.Set(ref field, value, ReactiveFlags.Index); }
    public bool Enabled { get; set => DirtyFlagsObservable.Set(ref field, value, ReactiveFlags.Enabled); }
    public string ButtonLabel { get => _buttonLabel; set => DirtyFlagsObservable.Set(ref _buttonLabel, value, ReactiveFlags.ButtonLabel); }
}
