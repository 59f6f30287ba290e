using System.IO;

namespace Halvane.Tessaro;

/// <summary>The test that a tester records. It lies in a file, which may also be written by hand while the game runs.</summary>
public sealed class OwnTest
{
    const string Filename = "Own test.json";
    const float Pause = 1;

    readonly FileWatcher _watcher;
    string _known = "";

    public OwnTest()
    {
        Test.Name = "Own test";
        _watcher = new FileWatcher(Path.Combine(SessionSummaryPublisher.Folder, Filename), Read, Pause);
    }

    public TessaroTest Test { get; } = SettingsAsset.Create<TessaroTest>();

    /// <summary>The file has told of other commands.</summary>
    public HubEvent Changed;

    public void Save() => new DiskAccessor(SessionSummaryPublisher.Folder).WriteToDisk(_known = TessaroJson.Write(Test.Commands), Filename);

    /// <summary>Whether changes of the file count at once.</summary>
    public void Watch(bool on) => _watcher.Toggle(on);

    void Read(string text)
    {
        if (text == _known || TessaroJson.ReadCommands(text) is not { } commands)
            return;

        _known = text;
        Test.Commands.Clear();
        Test.Commands.AddRange(commands);
        Changed.Raise();
    }
}
