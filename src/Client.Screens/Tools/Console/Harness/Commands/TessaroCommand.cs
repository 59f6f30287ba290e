using System;
using System.Collections;
using System.Numerics;
using System.Text.Json.Serialization;

namespace Halvane.Tessaro;

/// <summary>
/// One step of a test: what to do, and with what. It is a record that people read, change and follow; the game itself executes none of them.
/// </summary>
public sealed class TessaroCommand
{
    [Stored] public TessaroCommandType CommandType;

    /// <summary>The end of the path to the target, as in "sign/commander".</summary>
    [Stored] public string? TargetPath;
    [Stored] public string? TargetText;
    [Stored] public HierarchyPath? TargetHierarchyPath;
    [Stored] public string? TargetAutomationId;
    [Stored] public string? TargetNamedTag;

    /// <summary>Counts from 1 among the items of the target; 0 for the target itself.</summary>
    [Stored] public int TargetIndex;

    /// <summary>What to type, or to run as a cheat.</summary>
    [Stored] public string? CommandData;
    [Stored] public bool AwaitTargetStationary;
    [Stored] public bool AwaitTargetVisible = true;

    /// <summary>Whether the test fails with this command.</summary>
    [Stored] public bool IsRequired = true;
    [Stored] public string? ImageId;
    [Stored] public string? TestIdToExecute;
    [Stored] public string? TestNameToExecute;

    /// <summary>Where on the target, in its own space.</summary>
    [Stored] public float LocalPositionX, LocalPositionY, LocalPositionZ;
    [Stored] public string? OriginalTargetName;
    [Stored] public bool StrictTargeting;
    [Stored] public string? CameraName;
    [Stored] public bool RestartAppBeforeThisCommand;
    [Stored] public bool SuppressFpsCollection;
    [Stored] public bool AutoCloseNativePopups = true;

    [Stored] float _timeout = 30;
    double _startRunTime;
    TessaroCommandStatus _status;

    [JsonIgnore] public HubEvent<TessaroCommand, TessaroCommandStatus> OnStatusChanged;

    /// <summary>Seconds, to a tenth.</summary>
    public float Timeout { get => _timeout; set => _timeout = MathF.Round(value, 1); }

    [JsonIgnore]
    public Vector3 LocalPosition
    {
        get => new(LocalPositionX, LocalPositionY, LocalPositionZ);
        set => (LocalPositionX, LocalPositionY, LocalPositionZ) = (value.X, value.Y, value.Z);
    }

    [JsonIgnore]
    public TessaroCommandStatus Status
    {
        get => _status;
        set
        {
            if (value == _status)
                return;

            _status = value;
            OnStatusChanged.Raise(this, value);
        }
    }

    public double ElapsedRunDuration => Clock.UnscaledTime - _startRunTime;

    public string CommandName => CommandType switch
    {
        TessaroCommandType.AwaitObjectActive => "Await Enabled",
        TessaroCommandType.AwaitObjectInactive => "Await Disabled",
        TessaroCommandType.ClickElement => "Click",
        TessaroCommandType.ClickTextElement => "Click Labeled Object",
        TessaroCommandType.PopulateInputField => "Type " + CommandData,
        TessaroCommandType.Wait => "Wait",
        TessaroCommandType.AwaitObjectStationary => "Await Stationary",
        TessaroCommandType.ExecuteTest => "Execute Test " + TestNameToExecute,
        TessaroCommandType.BeginDrag => "Drag",
        TessaroCommandType.Drop => "Drop",
        TessaroCommandType.CheatCommand => $"Cheat \"{CommandData}\"",
        TessaroCommandType.ClickNativeTextElement => $"Click Native Text \"{TargetText}\"",
        TessaroCommandType.ClickNativeCloseOverlay => "Click Native Close Overlay",
        TessaroCommandType.DragSlider => "Slider",
        _ => ""
    };

    public string TargetDisplayName
    {
        get
        {
            var original = string.IsNullOrEmpty(OriginalTargetName) ? "" : $" ({OriginalTargetName})";
            var name = this switch
            {
                { CommandType: TessaroCommandType.ClickTextElement } => $"Text \"{TargetText}\"",
                { TargetAutomationId.Length: > 0 } => "Automation Tagged" + original,
                { TargetNamedTag.Length: > 0 } => $"Named Tag \"{TargetNamedTag}\"{original}",
                { TargetHierarchyPath.Depth: > 0 } => $"Hierarchy Path {TargetHierarchyPath}",
                { TargetPath.Length: > 0 } => "Path " + TargetPath,
                { TargetText.Length: > 0 } => $"Element labeled \"{TargetText}\"",
                _ => ""
            };
            return TargetIndex < 1 ? name : $"{name}{(CommandType == TessaroCommandType.ClickTextElement ? "" : " at collection")} index {TargetIndex}";
        }
    }

    public void PrepareToExecute() => _startRunTime = Clock.UnscaledTime;

    /// <summary>Ends at once, whatever the command is.</summary>
    public IEnumerator Execute()
    {
        yield break;
    }

    /// <summary>A command that waits to be run, made of a stored one.</summary>
    public TessaroCommand Instantiate()
    {
        if (CommandType == TessaroCommandType.Invalid || !Enum.IsDefined(CommandType))
            throw new InvalidOperationException($"There is no command of the type {CommandType}.");

        var copy = (TessaroCommand)MemberwiseClone();
        (copy._status, copy._startRunTime, copy.OnStatusChanged) = (TessaroCommandStatus.Waiting, 0, default);
        return copy;
    }
}
