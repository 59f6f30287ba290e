namespace Vantro.Orvex.Combat;

/// <summary>The panel of one side of a fight, whether that is one fleet or several.</summary>
public interface ITargetInfoWidgetBase
{
    /// <param name="state">Details instead of the summary.</param>
    void ToggleInfo(bool state);
    void ReleaseDataContext();
}
