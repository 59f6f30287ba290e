namespace Vantro.Client.Core;

/// <summary>The scene object of the services that need one; it outlives all scenes.</summary>
public class HubGameObject
{
    public HubGameObject()
    {
        if (!Loop.IsPlaying)
            return;
        gameObject = new SceneObject("__HUB__");
        gameObject.KeepAcrossScenes();
    }

    public SceneObject? gameObject { get; }

    public T? AddComponent<T>() where T : Component, new()
    {
        if (gameObject != null)
            return gameObject.AddComponent<T>();

        Debug.LogError("HUB is not yet initialized!");
        return null;
    }
}
