namespace Halvane.Identity;

public class DefaultLogger : IHalvaneIdentityLogger
{
    public void Log(LogKind logType, string message, EngineObject? context) => Vantro.Engine.Log.Write(logType, "HalvaneId: " + message);
}
