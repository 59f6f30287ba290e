namespace Vantro.Client.UI;

/// <summary>A view in a scrolled list that wants to know whether the player can see it.</summary>
public interface IScrollerElementVisibilityChecker
{
    bool RequiresVisibilityUpdate { get; }

    void HandleVisibilityChange(bool visible);
}
