using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Combat;

public class DefendingShipStripItemWidget : Widget<TargetData>
{
    static readonly int _isAvailableAnimatorHash = NameHash.Of("IsAvailable");

    [Stored(Optional = true)] ImageSelector? _shipTypeImage;
    [Stored(Optional = true)] Animator? _animator;

    protected override void OnDidBindContext()
    {
        if (_animator != null)
            _animator.SetBoolSafe(_isAvailableAnimatorHash, m_context.IsAvailable);
        if (_shipTypeImage != null)
            _shipTypeImage.SetIdentifierParams(m_context.HullType.ToString());
    }
}
