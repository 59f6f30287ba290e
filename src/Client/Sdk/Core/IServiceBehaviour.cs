namespace Halvane;

/// <summary>A part of the SDK that follows the life of the application.</summary>
public interface IServiceBehaviour
{
    /// <summary>Smaller ones come first.</summary>
    int Priority();

    /// <summary>Called once, in the first frame.</summary>
    void Start();

    void Update();
    void OnApplicationFocus(bool hasFocus);
    void OnApplicationPause(bool paused);
    void OnApplicationQuit();
}
