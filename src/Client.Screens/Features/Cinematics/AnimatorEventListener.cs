namespace Vantro.Client.Cinematic;

/// <summary>Calls what content files bind to it when a panel is all there, and when it is gone. It watches the panel's first layer.</summary>
public class AnimatorEventListener : Behaviour
{
    [Stored] Animator m_targetAnimator;
    [Stored] EngineEvent m_onVisible = new();
    [Stored] EngineEvent m_onHidden = new();

    int m_lastStateHash;

    protected override void OnStarted() => m_lastStateHash = m_targetAnimator.GetCurrentState(0).NameHash;

    protected override void OnLateUpdate()
    {
        var state = m_targetAnimator.GetCurrentState(0).NameHash;
        if (state == m_lastStateHash)
            return;

        m_lastStateHash = state;
        if (state == VisibilityAnimatorInfo.VisibleStateHash)
            m_onVisible.Invoke();
        else if (state == VisibilityAnimatorInfo.HiddenStateHash)
            m_onHidden.Invoke();
    }
}
