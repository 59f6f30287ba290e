using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Client.Cinematic;

/// <summary>Lets the camera of the scenes film an actor. One that isn't there yet is filmed as soon as it is.</summary>
public class FrameProviderTriggerState : TimedState
{
    [Stored] int _actorId;

    /// <summary>Names the view of an actor that has several.</summary>
    [Stored(Optional = true)] FrameProviderTag? _targetTag;
    [Stored] Transition _transition = null!;

    protected override bool TryTrigger()
    {
        if (_director == null || !_director.TryGetActor(_actorId, out var actor))
            return false;

        var view = _targetTag != null ? actor.Instance.GetFrameProviderWithTag<FrameProvider>(_targetTag) : actor.Instance.GetComponent<FrameProvider>();
        if (view == null)
            return false;

        Rig.SetFrameProvider(view, _transition, false);
        return true;
    }
}
