namespace Vantro.Client.Core;

public class Model
{
    public AppConfig AppConfig { get; private set; } = new();
    public ServerInfo ServerInfo { get; set; } = new();

    public virtual void LoadConfigs() => AppConfig = AppConfig.LoadConfig();
}
