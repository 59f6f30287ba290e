namespace Vantro.Orvex.TerritoryCapture;

/// <inheritdoc/>
public class TerritoryTakeoverStatusWidget : TerritoryTakeoverStatusBaseWidget
{
    static readonly int LoadingStatusHash = NameHash.Of("LoadingStatus");
    static readonly int TakeoverActiveHash = NameHash.Of("TakeoverActive");
    static readonly int IsPlayerAllianceInvolvedHash = NameHash.Of("IsPlayerAllianceInvolved");

    [Stored] Animator _animator;

    protected override void SetLoadingState(DataStatus dataStatus) => _animator.SetIntegerSafe(LoadingStatusHash, (int)dataStatus);

    protected override void SetTakeoverActiveState(bool isActive) => _animator.SetBoolSafe(TakeoverActiveHash, isActive);

    protected override void SetPlayerInvolvedState(bool isPlayerInvolved) => _animator.SetBoolSafe(IsPlayerAllianceInvolvedHash, isPlayerInvolved);
}
