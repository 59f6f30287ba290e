namespace Vantro.Orvex.Starbase;

/// <summary>Something in the scene that leads elsewhere when it is tapped, as the station's hull leads inside.</summary>
public class SectionChangeTrigger : Behaviour
{
    [Stored] ColliderEventBroadcaster _broadCaster;
    [Stored] SectionID _section;
    [Stored] bool _changeOnlyInSpesificSections;
    [Stored] SectionID _changeInSection;

    protected override void OnStarted() => _broadCaster.OnClick.Add(TriggerChange);

    protected override void OnDestroyed()
    {
        _broadCaster.OnClick.Remove(TriggerChange);
    }

    void TriggerChange()
    {
        if (Gestures.IsPanning || Gestures.IsBlocked || RaycastTouchValidator.RayCastBlockersValid(Mouse.Position)
            || !TutorialManager.VerifyAndHandleTutorialItemClicked(SceneObject, true))
            return;
        if (!_changeOnlyInSpesificSections || _changeInSection.IsCurrent)
            _section.Enter();
    }
}
