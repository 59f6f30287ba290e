namespace Vantro.Client.Core;

[NotBuilt]
public class GameSettingsManager
{
    public static GameSettingsManager Instance { get; } = new();

    public T GetSetting<T>() where T : new() => new();
}
