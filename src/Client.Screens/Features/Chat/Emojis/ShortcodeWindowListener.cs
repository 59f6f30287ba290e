using System;
using System.Text.RegularExpressions;

namespace Vantro.Orvex.Emojis;

/// <summary>Tells which code the player is about to type, so that emoji can be offered for it.</summary>
public sealed partial class ShortcodeWindowListener
{
    /// <summary>A colon that doesn't belong to a word, and at least two letters up to the caret.</summary>
    const string ShortcodeInputPattern = @"(?<=\s|^|\p{Cs}|\p{So}|\uFE0F):(\w\w+)$";

    TextField? _inputField;
    Action<string>? _onSearchUpdated;
    Action? _onSearchInvalid;

    [GeneratedRegex(ShortcodeInputPattern)] private static partial Regex BegunCode { get; }

    public void Initialize(TextField inputField, Action<string> onSearchUpdated, Action onSearchInvalid)
    {
        Release();
        (_inputField, _onSearchUpdated, _onSearchInvalid) = (inputField, onSearchUpdated, onSearchInvalid);
        inputField.Changed.Add(Parse);
    }

    public void Release()
    {
        if (_inputField != null)
            _inputField.Changed.Remove(Parse);
        (_inputField, _onSearchUpdated, _onSearchInvalid) = (null, null, null);
    }

    public void Reparse()
    {
        if (_inputField != null)
            Parse(_inputField.Text);
    }

    /// <summary>The text without the code that was begun. What stands behind the caret stays.</summary>
    public static string ClearSearch(string text, ref int position)
    {
        var before = BegunCode.Replace(text[..position], "");
        var rest = text[position..];
        position = before.Length;
        return before + rest;
    }

    void Parse(string text)
    {
        var match = BegunCode.Match(text[..Math.Min(_inputField!.CaretPosition, text.Length)]);
        if (match.Success)
            _onSearchUpdated?.Invoke(match.Groups[1].Value);
        else
            _onSearchInvalid?.Invoke();
    }
}
