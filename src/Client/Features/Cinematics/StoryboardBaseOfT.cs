/*
 * Requests the resource of each actor below it and registers the spawned instances with the
 * director, which must be set before LoadAssets. _isLoading counts the open requests, and the
 * director waits for them before it resets the storyboard.
 */
#nullable enable
using Vantro.Engine;

namespace Vantro.Client.Cinematic;

/// <summary>Loads the actors that stand below it and puts each in its place.</summary>
public abstract class StoryboardBase<T> : StoryboardBase where T : ActorBase
{
    [Stored] protected Animator _animator = null!;

    /// <summary>Off until the storyboard plays.</summary>
    [Stored] SceneObject _cameraRig = null!;

    protected CinematicDirector? _director;

    public override void SetDirector(CinematicDirector director) => _director = director;

    public override void SetCamera() => _cameraRig.SetActive(true);

    public override void ResetStoryboard() => _cameraRig.SetActive(false);

    public override void LoadAssets()
    {
        if (IsLoading)
            return;

        foreach (var actor in GetComponentsInChildren<T>(includeInactive: true))
        {
            if (actor.Resource.IsEmpty)
                continue;

            // Counted before the request, in case it answers at once. A failed load lowers the
            // count too, so the wait ends without that actor.
            _isLoading++;
            actor.Resource.GetLoadedResource<SceneObject>(this, template => SpawnInstance(template, actor), _ => _isLoading--, SceneObject);
        }
    }

    /// <summary>In the place of the one before.</summary>
    protected virtual void SpawnInstance(SceneObject template, T actorData)
    {
        _isLoading--;
        // RegisterActor keeps the first one under an id, so the old instance has to go before the
        // new one is registered.
        _director!.ClearActor(actorData.ActorId, true);
        _director.RegisterActor(actorData.ActorId, Instantiate(template, actorData.ParentTransform));
    }
}
