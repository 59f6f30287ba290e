namespace Vantro.Client.UI;

/// <summary>What every component can say about itself. Components have all of it from the engine.</summary>
public interface ISceneComponent
{
    SceneObject SceneObject { get; }
    Transform Transform { get; }
    bool Enabled { get; set; }
    int InstanceId { get; }

    T? GetComponent<T>() where T : class;
}
