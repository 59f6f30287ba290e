/*
 * Edits one test's commands in place: Show takes the list that the test hands out, and the
 * tester's changes go straight into the command at the current index. GoTo keeps that index within
 * the list, also after a deletion, and redraws the label, fields and buttons from the command
 * found there. Changes by the tester raise Edited; mere stepping doesn't.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Halvane.Tessaro;

/// <summary>Steps through the commands of a test, and changes how long each may take and whether it has to succeed.</summary>
public sealed class TessaroEditCommandPanel : Behaviour
{
    [Stored] Label _commandLabel;
    [Stored] TextField _timeoutField;
    [Stored] Toggle _isRequiredToggle;
    [Stored] Button _nextCommandButton;
    [Stored] Button _previousCommandButton;
    [Stored] CanvasGroup _canvasGroup;

    List<TessaroCommand> _commands = [];
    int _currentCommandIndex;

    /// <summary>The tester has changed something.</summary>
    public HubEvent Edited;

    public bool IsVisible
    {
        get => _canvasGroup.Alpha > 0.5f;
        private set => (_canvasGroup.Alpha, _canvasGroup.BlocksRaycasts, _canvasGroup.Interactable) = (value ? 1 : 0, value, value);
    }

    /// <summary>
    /// Null when the list is empty, which the editing methods take as nothing to do.
    /// </summary>
    public TessaroCommand? CurrentCommand => _commands.ElementAtOrDefault(_currentCommandIndex);

    protected override void OnCreated()
    {
        _timeoutField.Changed.Add(ChangeTimeout);
        _isRequiredToggle.Changed.Add(ChangeIsRequired);
        _nextCommandButton.Clicked.Add(NextCommand);
        _previousCommandButton.Clicked.Add(PreviousCommand);
        // Hidden at first, unless Show has already brought commands.
        IsVisible = _commands.Count > 0;
    }

    public void Show(TessaroTest test)
    {
        (_commands, _currentCommandIndex) = (test.Commands, 0);
        IsVisible = true;
        RefreshValues();
    }

    public void Dismiss() => IsVisible = false;

    public void NextCommand() => GoTo(_currentCommandIndex + 1);

    public void PreviousCommand() => GoTo(_currentCommandIndex - 1);

    public void GoTo(int index)
    {
        // For an empty list the upper bound would be -1, and Math.Clamp throws when it lies below
        // the lower one. Deleting the last of three commands comes here with 2 while two are left,
        // and lands on 1.
        _currentCommandIndex = Math.Clamp(index, 0, Math.Max(0, _commands.Count - 1));
        RefreshValues();
    }

    public void DeleteCommand()
    {
        if (CurrentCommand is not { } command)
            return;

        _commands.Remove(command);
        GoTo(_currentCommandIndex);
        Edited.Raise();
    }

    void RefreshValues()
    {
        var command = CurrentCommand;
        _previousCommandButton.Interactable = command != null && _currentCommandIndex > 0;
        _nextCommandButton.Interactable = command != null && _currentCommandIndex < _commands.Count - 1;
        _commandLabel.Text = command == null ? "" : $"Command {_currentCommandIndex + 1} of {_commands.Count}: {command.CommandName} {command.TargetDisplayName}";
        // Rounded to one decimal for display: if this raised Changed, ChangeTimeout would store
        // the rounded number on mere stepping.
        _timeoutField.SetQuietly(command?.Timeout.ToString("n1", CultureInfo.InvariantCulture) ?? "");
        _isRequiredToggle.SetQuietly(command is { IsRequired: true });
    }

    void ChangeTimeout(string text)
    {
        // Text that is no number, such as an emptied field, leaves the old timeout and raises
        // nothing.
        if (CurrentCommand is not { } command || !float.TryParse(text, CultureInfo.InvariantCulture, out var seconds))
            return;

        command.Timeout = seconds;
        Edited.Raise();
    }

    void ChangeIsRequired(bool isRequired)
    {
        if (CurrentCommand is not { } command)
            return;

        command.IsRequired = isRequired;
        Edited.Raise();
    }
}
