using System;
using System.Collections;
using System.IO;
using System.Linq;
using Halvane.Tessaro;

namespace Vantro.Client.Tools;

/// <summary>
/// Reports a fault: the game is pictured as soon as the form opens, without the tools. What the tester writes goes into a folder beside the pictures, and
/// onto the clipboard.
/// </summary>
public sealed class UserReportForm : Behaviour
{
    const string Folder = "BugReports";
    const int LargePicture = 2048;
    const int SmallPicture = 512;

    [Stored] TextField _summary;
    [Stored] TextField _description;
    [Stored] Label _note;

    string _path = "";
    bool _isWritten;

    protected override void OnEnabled() => StartRoutine(CreateUserReport());

    /// <summary>Nobody wants pictures without a word.</summary>
    protected override void OnDisabled()
    {
        if (!_isWritten && Directory.Exists(_path))
            Directory.Delete(_path, recursive: true);
    }

    public void Submit()
    {
        var report = new UserReport(_summary.Text) { Fields = { (UserReport.DescriptionField, _description.Text) } };
        report.DeviceMetadata.AddRange(
        [
            (UserReportClipboard.Instance, DebugInfo.CurrentServerInstanceName), (UserReportClipboard.Stack, DebugInfo.StackName), (UserReportClipboard.Version, DebugInfo.AppVersion),
            (UserReportClipboard.Link, _path), ("Section", $"{SectionManager.Current}"), ("User", DebugInfo.UserId), ("Quality", DebugInfo.QualitySettings),
            ("System", $"{DebugInfo.Platform}, {DeviceInfo.OperatingSystem}"), ("Graphics", $"{DeviceInfo.GraphicsName}, {DeviceInfo.GraphicsVersion}"),
            ("Screen", $"{Screen.Width} x {Screen.Height}"),
            .. GetComponentInParent<DebugConsoleRoot>()!.Errors.Errors.Select(static error => ("Error", $"{error}"))
        ]);
        var written = new UserReportClipboard(report);
        try
        {
            Directory.CreateDirectory(_path);
            File.WriteAllText(Path.Combine(_path, "report.txt"), written.ToString());
            written.CopyReportToClipboard();
            (_isWritten, _summary.Text, _description.Text) = (true, "", "");
            _note.Text = $"Copied, and written to {_path}";
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _note.Text = e.Message;
        }
    }

    IEnumerator CreateUserReport()
    {
        _isWritten = false;
        _path = Path.Combine(AppInfo.DataFolder, Folder, $"{Clock.Source.GetLocalNow():yyyy-MM-dd HH.mm.ss}");
        _note.Text = "";
        // The press that opened the form belongs to the tools until it is over.
        yield return new WaitForUnscaledSeconds(0.1f);
        var tools = Canvas.Above(Transform)!.Root;
        tools.Enabled = false;
        var missing = 2;
        try
        {
            Screen.TakePicture(Path.Combine(_path, "screen.png"), LargePicture, Count);
            Screen.TakePicture(Path.Combine(_path, "small.png"), SmallPicture, Count);
            while (missing > 0)
                yield return null;
        }
        finally
        {
            // Also for a tester who closes the form at once.
            tools.Enabled = true;
        }

        _summary.Focus();

        void Count() => missing--;
    }
}
