namespace Vantro.Orvex.PlayerAvatars;

/// <summary>A portrait or a frame among those that the player can choose.</summary>
public class FrameAndAvatarSelectionWidget : Widget<FrameAndAvatarContext>
{
    static readonly int Equipped = NameHash.Of("Equipped");
    static readonly int Locked = NameHash.Of("Locked");

    [Stored] FrameAndAvatarWidget _frameAndAvatarWidget;
    [Stored] Animator _animator;

    /// <summary>Marks what the player hasn't tried on yet.</summary>
    [Stored] NewFlagWidget _news;

    protected override void SetWidgetData()
    {
        _frameAndAvatarWidget.Present(DataProvider, m_context);
        _news.Present(DataProvider, m_context);
        _animator.SetBoolSafe(Equipped, m_context.Equipped);
        _animator.SetBoolSafe(Locked, m_context.Locked);
    }

    protected override void OnAboutToReleaseContext()
    {
        _frameAndAvatarWidget.Drop();
        _news.Drop();
    }
}
