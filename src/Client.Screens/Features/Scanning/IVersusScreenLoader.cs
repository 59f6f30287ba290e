namespace Vantro.Orvex.Combat;

/// <summary>Shows the ships of both sides behind the screen that compares them.</summary>
public interface IVersusScreenLoader
{
    void LoadLeft(TargetData? leftData);
    void LoadRight(TargetData? rightData);
    void UnloadAll();
    void SetVisible(bool visibleLeft, bool visibleRight);
    void TargetLost();

    /// <summary>Nothing of the right side's ship stays hidden.</summary>
    void SeeThroughTarget();
}
