namespace Vantro.Orvex.GameNews;

/// <summary>The notice board of the station: it shows whether there is something to read, and leads to it.</summary>
public class GameNewsModuleWidget : Widget<GameNewsContext>
{
    public enum NewsState
    {
        UnreadNormal,
        Read,
        UnreadImportant
    }

    static readonly int StateParameter = NameHash.Of("State");

    [Stored] Animator _animator;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        BindDataContext(null, GameNewsManager.Instance.GameNewsContext);
        RefreshAppearance();
    }

    protected override void SetWidgetData() => _animator.SetIntegerSafe(StateParameter, (int)(!m_context.HasUnreadNews ? NewsState.Read
        : m_context.HasUnreadImportantNews ? NewsState.UnreadImportant : NewsState.UnreadNormal));

    /// <summary>A drag over the station isn't a press, and whoever is being led can't leave.</summary>
    public void TriggerGameNews()
    {
        if (Gestures.IsPanning || Gestures.IsBlocked || TutorialManager.IsBlockingInput)
            return;
        GameEvents.NEWS_Module_Clicked.Post();
        SectionID.GameNews.Enter();
    }
}
