using Vantro.OrvexPlatform.Models;

namespace Vantro.Client.Core;

[NotBuilt]
public class GameSettingsManager
{
    public static GameSettingsManager Instance { get; } = new();

    public PlatformConfig PlatformConfig => null;

    public T GetSetting<T>() where T : new() => new();
}
