using static Vantro.Orvex.ServerClash.ServerClashReturnHomeContext;

namespace Vantro.Orvex.ServerClash;

/// <summary>Counts down until the player is brought home from the other server, with a button to go at once.</summary>
public class ServerClashReturnHomeViewController : ViewController<ServerClashReturnHomeContext>, IDataContextProvider
{
    const long ReturnLock = 1;

    [Stored] TextLocalizer _bodyTextLocalizer;
    [Stored] GenericButtonWidget _returnHomeButton;
    [Stored] SimpleTimerWidget _timerWidget;
    [Stored] LocaleTextContext _eventEndLocaleContext = null!;
    [Stored] LocaleTextContext _playerStuckLocaleContext = null!;

    protected override void AboutToShow()
    {
        _bodyTextLocalizer.SetContext(CanvasContext.PlayerStuckAfterEventEnded ? _playerStuckLocaleContext : _eventEndLocaleContext);
        _returnHomeButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(MessageBox.SemaphoreCategoryAsInt, ReturnLock);
        OnClick(_returnHomeButton, OnReturnHomeClicked);
        _timerWidget.BindDataContext(this, new TimerDataContext(DateTimeUtils.UtcNow.AddSeconds(CanvasContext.TimerSeconds)));
        Hear(CanvasContext.DirtyFlagsObservable, OnStateChanged);
    }

    protected override void AboutToHide()
    {
        Unlock();
        _timerWidget.ReleaseDataContext();
        CanvasContext.DirtyFlagsObservable.SetFlag(ServerClashRecallHomeState.PopupClosed);
    }

    protected override void OnDestroyed()
    {
        Unlock();
        base.OnDestroyed();
    }

    static void OnReturnHomeClicked() =>
        TournamentManager.Instance.SendStartRecallToHomeServerTransfer();

    void OnStateChanged(int flags)
    {
        if ((flags & ServerClashRecallHomeState.Answered) == 0)
        {
            if ((flags & ServerClashRecallHomeState.RequestSent) != 0)
                SemaphoreManager.RaiseSemaphore(_returnHomeButton.SemaphoreButtonListener);
            return;
        }

        Unlock();
        if ((flags & ServerClashRecallHomeState.ResponseSuccess) != 0 && DialogueSystem.IsDialogueActive())
            DialogueSystem.Stop();
        canvasController.Hide();
    }

    static void Unlock() => SemaphoreManager.ClearSemaphore(MessageBox.SemaphoreCategoryAsInt, ReturnLock);
}
