namespace Vantro.Client.Core.Systems;

/// <summary>A place for one flat picture. It is kept, and shows another one in the next system.</summary>
public class FlatRenderable : Behaviour
{
    public MeshRenderer MeshRenderer { get => Late.Of(field); private set; }

    protected override void OnCreated() => MeshRenderer = SceneObject.AddComponent<MeshRenderer>();

}
