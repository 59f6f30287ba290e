namespace Vantro.Orvex.HUD;

/// <summary>The player has reached a level. Its number takes the place of the old one on a large medal, which then gives way to the words.</summary>
public class LevelToastWidget : ToastWidget
{
    static readonly int RiseHash = NameHash.Of("Rise");
    static readonly int IdleHash = NameHash.Of("Idle");

    [Stored] TextLocalizer _before;
    [Stored] TextLocalizer _level;
    [Stored] Animator _animator;

    public override float SecondsBeforeWords => 1.4f;

    public override bool Shows(ToastState state) => state == ToastState.LevelReached;

    protected override void OnDidBindContext()
    {
        var (before, level) = ((int)m_context.UserDataLong, (int)m_context.TextParameters[0]);
        Show(new LocaleTextContext(m_context.TextLocaleTextContext!) { TextParameters = [level] }, LevelOpenings.Tell(before, level), m_context.IconIdentifier);
        _before.SetTextParameters(before);
        _level.SetTextParameters(level);
        _animator.SetTrigger(RiseHash);
    }

    /// <summary>The words of the next news don't wait for a medal that was swiped away.</summary>
    protected override void OnAboutToReleaseContext() => _animator.Play(IdleHash, _animator.LayerIndex("Rise"));
}
