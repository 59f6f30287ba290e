using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.ArtifactHall;

public class ArtifactUpgradeHeaderWidget : Widget<ArtifactUpgradeHeaderContext>
{
    static readonly int s_isDustingLevel = NameHash.Of("IsDustingLevel");

    [Stored(Optional = true)] Animator? _animator;
    [Stored(Optional = true)] TextLocalizer? _textLocalizer;

    protected override void SetWidgetData()
    {
        if (_textLocalizer != null && Context.TextContext != null)
            _textLocalizer.SetContext(Context.TextContext);
        if (_animator == null)
            return;
        _animator.Enabled = true;
        _animator.SetBoolSafe(s_isDustingLevel, Context.IsDustingLevel);
    }
}
