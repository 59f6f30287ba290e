using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Vantro.Client.Tools;

/// <summary>
/// The line in which a developer names an object and what to do with it: "object.Component.member", "... = value", "....Method(1, text)".
/// While one types, it only looks; nothing is changed or called before the line is ended. "object.Component?" has the log name the fields that its
/// template left empty.
/// </summary>
public partial class DevConsoleInput : DevConsoleElement
{
    [Stored] TextField _inputField;

    readonly List<string> _commandHistory = [];
    int _currentCommandIndex;

    /// <summary>True when the line was ended, not left.</summary>
    bool _goesOn;

    /// <summary>The console is on the screen and takes what is typed.</summary>
    public static bool DevConsoleActive { get; private set; }

    protected override void OnCreated()
    {
        _inputField.TakeKey += Take;
        _inputField.Ended.Add(GoOn);
    }

    protected override void OnEnabled()
    {
        DevConsoleActive = true;
        DebugButtonsEvent.TriggerDebugButtonsVisibilityChange();
        _inputField.Focus();
        _inputField.SelectAll();
    }

    protected override void OnDisabled()
    {
        DevConsoleActive = false;
        DebugButtonsEvent.TriggerDebugButtonsVisibilityChange();
    }

    public void EndEditCallback(string enteredText)
    {
        _goesOn = true;
        ParseDevConsoleText(enteredText, showLogs: true);
    }

    /// <summary>Lists how the line may go on: what the object at its end has, or else those of the last one that begin as typed.</summary>
    public void ValueChangedCallback(string changedVal)
    {
        if (ParseDevConsoleText(changedVal, showLogs: false) is { } found)
            ConsoleController.AddAutoSuggestItems(found, "");
        else if (LastDot(changedVal) is >= 0 and var dot)
            ConsoleController.AddAutoSuggestItems(ParseDevConsoleText(changedVal[..dot], showLogs: false), changedVal[(dot + 1)..]);
        else
            ConsoleController.AddAutoSuggestItems(changedVal.Trim() == "" ? null : Objects, changedVal);
    }

    /// <summary>Goes on with a member of the object at the end, or ends a word that was begun.</summary>
    public void ParseAutoCorrectText(string newText)
    {
        var line = _inputField.Text;
        var start = ParseDevConsoleText(line, showLogs: false) != null ? line + "." : line[..(LastDot(line) + 1)];
        _inputField.Text = start + newText;
        // A value appears at once. What calls or changes something waits until the line is ended.
        if (!_inputField.Text.AsSpan().ContainsAny('=', '('))
            ParseDevConsoleText(_inputField.Text, showLogs: true);
        _inputField.Focus();
        _inputField.CaretPosition = _inputField.Text.Length;
    }

    public void ReplaceInputTextWithPreviousCommand() => Recall(_currentCommandIndex - 1);

    public void ReplaceInputTextWithNextCommand() => Recall(_currentCommandIndex + 1);

    public void Clear() => _inputField.Text = "";

    /// <param name="showLogs">Does what the line says, tells about it and remembers it. Otherwise it only finds what the line names.</param>
    /// <returns>The object at the end of the path; null for none.</returns>
    public object? ParseDevConsoleText(string enteredText, bool showLogs)
    {
        if (string.IsNullOrWhiteSpace(enteredText))
            return null;

        if (showLogs)
        {
            _commandHistory.Add(enteredText);
            _currentCommandIndex = _commandHistory.Count - 1;
        }

        if (enteredText.EndsWith('?'))
            return ShowEmptyFields(ParseDevConsoleText(enteredText.TrimEnd('?'), showLogs: false), showLogs);

        var sides = enteredText.Split('=');
        if (sides.Length > 2)
        {
            Log(showLogs, "Invalid Command: More than one instance of \"=\" found.");
            return null;
        }

        var path = new Path(showLogs ? ConsoleController.AddLog : null);
        var assigned = sides.Length == 2 ? ReadValue(sides[1].Trim()) : null;
        return sides.Length == 2 && assigned == null ? null : path.Follow(StepPattern.Split(sides[0].Trim()), assigned);
    }

    object? ShowEmptyFields(object? found, bool showLogs)
    {
        if (!showLogs || found == null)
            return found;

        const BindingFlags all = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        var fields = found.GetType().GetFields(all).Where(static field => field.IsDefined(typeof(StoredAttribute))).Select(static field => field.Name).ToArray();
        if (fields.Length == 0)
            Log(true, "Templates fill none of its fields.");
        else
            NullValidator.LogNullFields(found, fields);
        return found;
    }

    /// <summary>What the text names, if it names anything, and the text itself.</summary>
    static Assigned? ReadValue(string text) => text == "" ? null : new Assigned(new Path(null).Follow(StepPattern.Split(text), null), text);

    /// <summary>The end of a line takes the focus away. What is typed next takes the place of the old line.</summary>
    void GoOn(string line)
    {
        if (!_goesOn)
            return;

        _goesOn = false;
        _inputField.Focus();
        _inputField.SelectAll();
    }

    static int LastDot(string line) => StepPattern.Matches(line).LastOrDefault()?.Index ?? -1;

    /// <summary>Tab takes the first suggestion, and the arrows leaf through what was typed before.</summary>
    bool Take(Key key)
    {
        switch (key)
        {
            case Key.Tab when ConsoleController.FirstSuggestion is { } first:
                ParseAutoCorrectText(first);
                return true;
            case Key.UpArrow:
                ReplaceInputTextWithPreviousCommand();
                return true;
            case Key.DownArrow:
                ReplaceInputTextWithNextCommand();
                return true;
            default:
                return false;
        }
    }

    void Recall(int index)
    {
        if (_commandHistory.Count == 0)
            return;

        _currentCommandIndex = System.Math.Clamp(index, 0, _commandHistory.Count - 1);
        _inputField.Text = _commandHistory[_currentCommandIndex];
    }

    void Log(bool shown, string text)
    {
        if (shown)
            ConsoleController.AddLog(text);
    }

    sealed record Assigned(object? Found, string Text);
}
