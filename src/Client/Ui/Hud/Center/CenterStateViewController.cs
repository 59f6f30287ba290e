using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>The middle of the HUD's upper edge. Whoever has something to show there is asked at each change of section.</summary>
public class CenterStateViewController : ViewController<HUDDrawerUIContext>
{
    public static readonly int HudCenterStateHash = NameHash.Of("HudCenterState");

    [Stored] Animator _animator;

    /// <summary>True settles the state. Whoever only recognises the section leaves the middle as it is.</summary>
    public SectionStateCheckDelegate? SectionStateCheck;

    SystemInfoState? _stateToSet;

    public delegate bool SectionStateCheckDelegate(SectionStatus status, SectionEnterPhases phase, SectionStorage storage, ref SystemInfoState state, ref bool recognised);

    public void SetCenterState(SystemInfoState state)
    {
        _stateToSet = state;
        _animator.SetIntegerSafe(HudCenterStateHash, (int)state);
    }

    protected override void OnEnabled()
    {
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        if (_stateToSet is { } state)
            _animator.SetIntegerSafe(HudCenterStateHash, (int)state);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        var (state, recognised) = (SystemInfoState.Hide, false);
        var isSettled = SectionStateCheck?.GetInvocationList().Cast<SectionStateCheckDelegate>().Any(check => check(status, phase, storage, ref state, ref recognised)) == true;
        if (isSettled || !recognised)
            SetCenterState(state);
        return CheckFeedback.Ignore;
    }
}
