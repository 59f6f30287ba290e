namespace Vantro.Orvex.Navigation;

/// <summary>Marks a tap where the system has ended.</summary>
public class OutOfBoundsWidget : MapPanelWidget
{
    [Stored] Animator _animator;

    protected override bool IsFollowing => m_context.InputInteractionType == InputInteractionType.TapOutOfBoundsLocation;

    protected override void SetWidgetData() => ShowBy(_animator, IsFollowing);
}
