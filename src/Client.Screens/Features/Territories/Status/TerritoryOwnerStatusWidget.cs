namespace Vantro.Orvex.TerritoryCapture;

/// <inheritdoc/>
public class TerritoryOwnerStatusWidget : TerritoryOwnerStatusBaseWidget
{
    static readonly int LoadingStatusHash = NameHash.Of("LoadingStatus");
    static readonly int IsOwnedHash = NameHash.Of("IsOwned");
    static readonly int IsPlayerAllianceHash = NameHash.Of("IsPlayerAlliance");

    [Stored] Animator _animator;

    protected override void SetIsPlayerAllianceState(bool isPlayerAlliance) => _animator.SetBoolSafe(IsPlayerAllianceHash, isPlayerAlliance);

    protected override void SetLoadingState(DataStatus dataStatus) => _animator.SetIntegerSafe(LoadingStatusHash, (int)dataStatus);

    protected override void SetOwnedState(bool isOwned) => _animator.SetBoolSafe(IsOwnedHash, isOwned);
}
