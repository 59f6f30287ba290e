namespace Vantro.Orvex.Combat;

public class DefendingShipStripItemWidget : Widget<TargetData>
{
    static readonly int _isAvailableAnimatorHash = NameHash.Of("IsAvailable");

    [Stored] ImageSelector _shipTypeImage;
    [Stored] Animator _animator;

    protected override void OnDidBindContext()
    {
        _animator.SetBoolSafe(_isAvailableAnimatorHash, m_context.IsAvailable);
        _shipTypeImage.SetIdentifierParams(m_context.HullType.ToString());
    }
}
