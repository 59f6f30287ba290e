using System;
using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.Client.UI;

/// <summary>A word to choose.</summary>
public class TextSuggestionButtonWidgetContext : IReactiveObservable
{
    public static class ReactiveFlags
    {
        public const int Index = 1;
        public const int Enabled = 2;
        public const int ButtonLabel = 4;
    }

    int _index;
    bool _enabled;
    string _buttonLabel = "";

    /// <summary>Gets its place and its word.</summary>
    public Action<int, string>? OnButtonPressed;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public int Index { get => _index; set => Set(ref _index, value, ReactiveFlags.Index); }
    public bool Enabled { get => _enabled; set => Set(ref _enabled, value, ReactiveFlags.Enabled); }
    public string ButtonLabel { get => _buttonLabel; set => Set(ref _buttonLabel, value, ReactiveFlags.ButtonLabel); }

    void Set<T>(ref T field, T value, int flag)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        DirtyFlagsObservable.SetFlag(flag);
    }
}
