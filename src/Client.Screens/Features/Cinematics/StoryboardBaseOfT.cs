using System;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Client.Cinematic;

/// <summary>Loads the actors that stand below it and puts each in its place. One that can't be loaded is missing, and nobody waits for it.</summary>
public abstract class StoryboardBase<T> : StoryboardBase where T : ActorBase
{
    [Stored] protected Animator _animator;

    /// <summary>A camera of its own, off until the storyboard plays. Without one it is filmed by that of the scenes.</summary>
    [Stored(Optional = true)] protected SceneObject? _cameraRig;

    /// <summary>Where the camera of the scenes begins.</summary>
    [Stored(Optional = true)] protected FrameProvider? _cameraFrameProvider;

    protected CinematicDirector? _director;

    public Type ActorType => typeof(T);

    public override void SetDirector(CinematicDirector director) => _director = director;

    public override void SetCamera()
    {
        if (_cameraRig != null)
            _cameraRig.SetActive(true);
        if (_cameraFrameProvider != null)
            Rig.SetFrameProvider(_cameraFrameProvider, false);
    }

    /// <summary>Back to its first moment, unseen.</summary>
    public override void ResetStoryboard()
    {
        if (_director == null)
            return;

        if (_cameraRig != null)
            _cameraRig.SetActive(false);
        ResetStoryboardInternal();
        foreach (var receiver in _animator.GetListeners<DirectorCommandReceiver>())
            receiver.ResetStoryboard();
    }

    public override void LoadAssets()
    {
        if (IsLoading)
            return;

        foreach (var actor in GetComponentsInChildren<T>(includeInactive: true))
        {
            if (actor.Resource.IsEmpty)
                continue;

            // The storyboard may be switched off meanwhile; its director stays.
            _isLoading++;
            actor.Resource.GetLoadedResource<SceneObject>(_director!, template => OnLoaded(template, actor), _ => _isLoading--, SceneObject);
        }
    }

    /// <summary>Sets a parameter of an actor that is there.</summary>
    public void TriggerCommand(ActorCommand command)
    {
        if (_director != null && _director.TryGetActor(command.ActorId, out var actor))
            command.Execute(actor.AnimatorComponent);
    }

    /// <summary>Actors and parameters of the storyboard's own.</summary>
    protected virtual void ResetStoryboardInternal()
    {
    }

    /// <summary>An actor has been loaded. It takes the place of the one before.</summary>
    protected virtual void SpawnInstance(SceneObject template, T actorData)
    {
        _isLoading--;
        DismissInstance(actorData);
        _director!.RegisterActor(actorData.ActorId, Instantiate(template, actorData.ParentTransform));
    }

    protected void DismissInstance(T actorData) => _director!.ClearActor(actorData.ActorId, true);

    /// <param name="template">None when the actor's asset isn't an object.</param>
    void OnLoaded(SceneObject? template, T actorData)
    {
        if (IsDestroyed)
            return;

        if (template == null)
            _isLoading--;
        else
            SpawnInstance(template, actorData);
    }
}
