namespace Halvane.Identity;

public interface IHalvaneIdentityLogger
{
    /// <param name="context">What it is about, if that is an object of the scene.</param>
    void Log(LogKind logType, string message, EngineObject? context);
}
