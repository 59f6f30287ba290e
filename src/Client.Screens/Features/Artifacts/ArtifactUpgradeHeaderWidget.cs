namespace Vantro.Orvex.ArtifactHall;

public class ArtifactUpgradeHeaderWidget : Widget<ArtifactUpgradeHeaderContext>
{
    static readonly int s_isDustingLevel = NameHash.Of("IsDustingLevel");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _textLocalizer;

    protected override void SetWidgetData()
    {
        if (Context.TextContext != null)
            _textLocalizer.SetContext(Context.TextContext);
        _animator.Enabled = true;
        _animator.SetBoolSafe(s_isDustingLevel, Context.IsDustingLevel);
    }
}
