/*
 * Fills one label with the names of facts about game, servers, user and device, and another with
 * their values, each time the panel is enabled. Copy takes the text of DebugInfo instead of the
 * labels, and SaveSettings has the quality table written; both answer in the note.
 */
using System.IO;

namespace Vantro.Client.Tools;

/// <summary>Which game this is, on which servers, and who plays. It tells no session.</summary>
public sealed class InfoPanel : Behaviour
{
    [Stored] Label _names;
    [Stored] Label _values;
    [Stored] Label _note;

    protected override void OnEnabled()
    {
        (string Name, string? Value)[] facts =
        [
            ("Engine", DebugInfo.KestraVersion), ("Game", DebugInfo.AppVersion), ("Servers", DebugInfo.StackName), ("Server version", DebugInfo.ServerVersion),
            ("Now on", DebugInfo.CurrentServerInstanceName), ("At home on", DebugInfo.HomeServerInstanceName), ("User", DebugInfo.UserId), ("Quality", DebugInfo.QualitySettings),
            ("Memory", DebugInfo.MemoryMode), ("System", $"{DebugInfo.Platform}, {DeviceInfo.OperatingSystem}"), ("Graphics", $"{DeviceInfo.GraphicsName}, {DeviceInfo.GraphicsVersion}"),
            ("Data", AppInfo.DataFolder)
        ];
        // Both labels come from the same array, so their lines match by position. A null value
        // still takes up an empty line.
        _names.Text = string.Join('\n', System.Array.ConvertAll(facts, static fact => fact.Name));
        _values.Text = string.Join('\n', System.Array.ConvertAll(facts, static fact => fact.Value));
        _note.Text = "";
    }

    public void Copy()
    {
        Clipboard.Text = DebugInfo.ToString();
        _note.Text = "Copied as one line";
    }

    public void SaveSettings()
    {
        SettingsReportTool.SaveSettingsReport(QualityManager.Instance);
        // Tells where the file goes, not whether it was written: an error is reported in the log.
        _note.Text = Path.Combine(FilesystemSaveModule.FileSystemDirectory, SettingsReportTool.FileName);
    }
}
