using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.HUD;

/// <summary>The frame around everything, with what it is there for.</summary>
public class HudFrameViewController : ViewController<HudFrameContext>, IDataContextProvider
{
    static readonly int StateHash = NameHash.Of("State");

    [Stored] Animator _animator = null!;
    [Stored] TimerWidget _challengeTimer = null!;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        m_context.DirtyFlagsObservable.Subscribe(Apply);
        Apply(0);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        m_context.DirtyFlagsObservable.Unsubscribe(Apply);
        _challengeTimer.ReleaseDataContext();
        base.OnAboutToReleaseCanvasContext();
    }

    void Apply(int flags)
    {
        _animator.SetInteger(StateHash, (int)m_context.Frame);
        if (m_context.Timer is not { } timer)
        {
            _challengeTimer.ReleaseDataContext();
            return;
        }

        _challengeTimer.BindDataContext(this, timer);
        _challengeTimer.RefreshAppearance();
    }
}
