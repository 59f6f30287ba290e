namespace Vantro.Client.Tools;

/// <summary>What the console has answered, the newest line first.</summary>
public class DevConsolePopulator : DevConsoleElement
{
    /// <summary>Letters. What was answered long ago makes room, or each line would take longer than the last.</summary>
    const int Most = 20_000;

    [Stored] Label _logText;

    public void AddLog(string log)
    {
        if (string.IsNullOrEmpty(log))
            return;

        var text = $"{log}\n{_logText.Text}";
        _logText.Text = text.Length > Most ? text[..Most] : text;
    }

    public void Clear() => _logText.Text = "";
}
