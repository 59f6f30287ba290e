using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Client.Tools;

/// <summary>What the console has answered, the newest line first.</summary>
public class DevConsolePopulator : DevConsoleElement
{
    [Stored] Label _logText = null!;

    public void AddLog(string log)
    {
        if (!string.IsNullOrEmpty(log))
            _logText.Text = $"{log}\n{_logText.Text}";
    }

    public void Clear() => _logText.Text = "";
}
