#nullable enable
using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Inventories;

namespace Vantro.Orvex.PlayerAvatars;

/// <summary>A portrait or a frame among those that the player can choose.</summary>
public class FrameAndAvatarSelectionWidget : Widget<FrameAndAvatarContext>
{
    static readonly int Equipped = NameHash.Of("Equipped");
    static readonly int Locked = NameHash.Of("Locked");

    [Stored] FrameAndAvatarWidget _frameAndAvatarWidget = null!;
    [Stored] Animator _animator = null!;

    protected override void SetWidgetData()
    {
        _frameAndAvatarWidget.Present(null, m_context);
        _animator.SetBoolSafe(Equipped, PlayerAvatarsSelectionContext.IsWorn(m_context));
        _animator.SetBoolSafe(Locked, InventoryManager.Instance.IsCosmeticLocked(m_context.Offered));
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _frameAndAvatarWidget.Drop();
    }
}
