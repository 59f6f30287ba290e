namespace Vantro.Client.Utils;

/// <summary>A place in the queue for an object of a pool.</summary>
public interface IGameObjectToken
{
    GameObjectTokenState State { get; }

    /// <summary>Null while it waits. It rests: whoever gets it places and activates it.</summary>
    SceneObject? Instance { get; }
}
