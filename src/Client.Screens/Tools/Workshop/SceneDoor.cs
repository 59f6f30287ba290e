namespace Vantro.Client.Tools;

/// <summary>Leads a developer from one workshop to another.</summary>
public sealed class SceneDoor : Behaviour
{
    public void Open(string scene) => Scenes.Load(scene);
}
