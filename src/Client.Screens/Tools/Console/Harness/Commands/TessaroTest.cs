using System.Collections.Generic;
using System.Linq;

namespace Halvane.Tessaro;

/// <summary>Commands in their order, and how often a run goes through them.</summary>
public sealed class TessaroTest : SettingsAsset
{
    [Stored] List<TessaroCommand> _serializedCommands = [];
    [Stored] string _xUnitOutputFilename = "";
    [Stored] int _testRepeatCount = 1;

    double _previousCommandTime;

    /// <summary>The commands that are run and changed; the stored ones stay as they are.</summary>
    public List<TessaroCommand> Commands { get; } = [];

    public int TestRepeatCount => _testRepeatCount;

    /// <summary>The name of the file with the results.</summary>
    public string OutputFilename => _xUnitOutputFilename == "" ? Name : _xUnitOutputFilename;

    /// <summary>Whether the time between two commands becomes a command of its own.</summary>
    public bool RecordWaits { get; set; }

    protected override void OnLoaded() => InstantiateCommands();

    public void InstantiateCommands()
    {
        Commands.Clear();
        Commands.AddRange(_serializedCommands.Select(static command => command.Instantiate()));
    }

    /// <param name="camera">Through which the target was seen; null for what lies on the screen.</param>
    public void AddCommand(TessaroCommand command, Camera? camera = null)
    {
        if (RecordWaits)
            Commands.Add(new TessaroCommand { CommandType = TessaroCommandType.Wait, Timeout = (float)(Clock.UnscaledTime - _previousCommandTime) });
        if (camera != null)
            command.CameraName = camera!.SceneObject.Name;
        Commands.Add(command);
        _previousCommandTime = Clock.UnscaledTime;
    }
}
