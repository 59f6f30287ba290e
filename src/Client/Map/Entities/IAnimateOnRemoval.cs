namespace Vantro.Orvex.Navigation;

/// <summary>Something that doesn't vanish at once.</summary>
public interface IAnimateOnRemoval
{
    /// <summary>Asked once a frame, by one caller alone, once the animation has been started.</summary>
    bool CanBeRemoved { get; }

    void TriggerRemoveAnimation();
}
