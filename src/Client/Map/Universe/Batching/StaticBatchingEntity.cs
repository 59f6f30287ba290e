using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>Lets a streamed piece of scenery become one with others of its kind once all of it is there.</summary>
public class StaticBatchingEntity : Behaviour
{
    State _state;

    public enum State
    {
        Created,
        Loading,
        Configured,
    }

    public void OnMeshLoadingStart()
    {
        if (_state != State.Created)
            return;

        _state = State.Loading;
        StaticBatchingManager.Instance.IncrementLoadingCounter();
    }

    /// <param name="parent">Holds the meshes.</param>
    public void OnMeshInstantiated(SceneObject parent)
    {
        if (_state != State.Loading)
            return;

        _state = State.Configured;
        var renderers = parent.GetComponentsInChildren<MeshRenderer>();
        StaticBatchingManager.Instance.AddToAwaitingCobineSet(renderers.ConvertAll(static renderer => renderer.SceneObject).ToArray());
    }

    protected override void OnDestroyed()
    {
        if (_state == State.Loading && StaticBatchingManager.Initialized)
            StaticBatchingManager.Instance.DecrimentLoadingCounter();
    }
}
