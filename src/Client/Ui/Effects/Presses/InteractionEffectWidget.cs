/*
 * Places itself at the press from its context, then triggers its animator.
 */
namespace Vantro.Client.InteractionEffect;

/// <summary>One effect, which its animator plays where the press was.</summary>
public class InteractionEffectWidget : Widget<IInteractionEffectContext>
{
    static readonly int AnimatorEffectTriggerHash = NameHash.Of("PlayEffect");

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        // Taking off the parent's centre makes the point relative to its middle; without such a
        // parent the element stays put.
        if (CachedRect.Parent is RectTransform parent)
            CachedRect.AnchoredPosition = parent.FromScreen(m_context.Postion2D) - parent.Rect.Center;
        GetComponent<Animator>()?.SetTriggerWrapper(AnimatorEffectTriggerHash);
    }
}
