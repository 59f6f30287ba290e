namespace Vantro.Orvex.Officers;

/// <summary>Films whoever is a model, in a light of its own and far from all scenes, to stand among painted people.</summary>
public class ModelStage : Behaviour
{
    const string Layer = "POP";

    [Stored] TextureProvider _eye;
    [Stored] Transform _stand;

    SceneObject? _model;

    protected override void OnCreated()
    {
        var layer = Layers.IndexOf(Layer);
        Layers.Set(SceneObject, layer);
        var camera = _eye.GetComponent<Camera>()!;
        camera.CullingMask = 1 << layer;
        foreach (var rig in GetComponentsInChildren<ActorShading>())
            rig.Prepare(camera);
    }

    /// <returns>The living picture.</returns>
    public Texture Show(SceneObject template)
    {
        Clear();
        _model = Instantiate(template, _stand);
        Layers.Set(_model, SceneObject.Layer);
        foreach (var actor in _model.GetComponentsInChildren<ActorCharacter>())
        {
            actor.SetLightingRigs(GetComponentsInChildren<ActorShading>().ToList());
            actor.ConnectMaterials(false);
        }

        _eye.CaptureEveryFrame = true;
        _eye.ProcessFrame();
        return _eye.Target;
    }

    /// <summary>Stops the film; the last picture stays.</summary>
    public void Clear()
    {
        _eye.CaptureEveryFrame = false;
        if (_model != null)
            Destroy(_model);
    }
}
