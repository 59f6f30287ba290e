namespace Vantro.Client.Sections;

/// <summary>What begins when the player stands in the game for the first time.</summary>
public abstract class OnceArrived : Behaviour
{
    /// <summary>Null in a scene that is looked at alone: nobody arrives there.</summary>
    SectionManager? _sections;

    protected override void OnStarted()
    {
        _sections = Hub.SectionManager;
        if (_sections != null)
            _sections.OnSectionChangeCompleted += Look;
    }

    protected override void OnDestroyed() => StopLooking();

    protected abstract void OnArrived();

    void Look(SectionStatus status)
    {
        if (!Utils.IsCoreSection(status.CurrentSection))
            return;

        StopLooking();
        OnArrived();
    }

    void StopLooking()
    {
        if (_sections != null)
            _sections.OnSectionChangeCompleted -= Look;
    }
}
