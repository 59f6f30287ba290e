namespace Vantro.Orvex.Ships;

public record ActiveAbilityWidgetContext(VisualStyleContext? VisualStyleContext, bool IsUnlocked);

/// <summary>The icon of something that a ship can do.</summary>
public class ActiveAbilityWidget : Widget<ActiveAbilityWidgetContext>
{
    const int StatusLocked = 0;
    const int StatusUnlocked = 1;

    static readonly int AbilityType = NameHash.Of("AbilityType");
    static readonly int Status = NameHash.Of("Status");

    [Stored] ImageSelector _imageSelector;
    [Stored] TextLocalizer _nameLabel;
    [Stored] Animator _animator;

    protected override void OnDidBindContext()
    {
        if (m_context.VisualStyleContext is not { } style)
            return;

        _imageSelector.Identifier = style.ActionPanelButtonContext.ActionIconIdentifier;
        _nameLabel.SetContext(style.ActionPanelButtonContext.MainTextContext);
        _animator.SetIntegerSafe(AbilityType, (int)style.AbilityEffectCategory);
        _animator.SetIntegerSafe(Status, m_context.IsUnlocked ? StatusUnlocked : StatusLocked);
    }
}
