using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.HUD;

/// <summary>
/// Shows the news one after the other: each slides in, stays for its time, and makes way for the next without a gap. A click leads to what
/// they are about, a swipe throws them away.
/// </summary>
public class ToastViewController : ViewController<ToastUIContext>, IKeepsDrags
{
    /// <summary>While a lock of this category is up, nothing new comes.</summary>
    public static readonly int BlockToasts = NameHash.Of("BlockToasts");

    const float HeaderHeight = 96;

    /// <summary>Units between the words and the edges above and below them.</summary>
    const float Margin = 10;

    /// <summary>How quickly they give way to what appears above them.</summary>
    internal const float GivingWay = 12;

    /// <summary>Seconds in which news are read.</summary>
    const float ReadingTime = 2;

    /// <summary>Seconds in which whoever has just come back finds and reads what they have missed.</summary>
    const float FindingTime = 5;

    /// <summary>Seconds for which a warning stands at least, also when its danger is over sooner.</summary>
    const float ShortestWarning = 4;

    /// <summary>Seconds in which a press still means what lies below them.</summary>
    const float Arriving = 0.6f;

    /// <summary>After a longer one only results and what still lasts are told.</summary>
    static readonly TimeSpan _shortAbsence = TimeSpan.FromMinutes(5);

    // The ways out in the template.
    const int Upwards = 0;
    const int ToTheLeft = 1;
    const int ToTheRight = 2;

    static readonly int StateHash = NameHash.Of("State");
    static readonly int RefreshHash = NameHash.Of("RefreshTrigger");

    [Stored] VisibilityController _visibilityController;
    [Stored] CanvasGroup _canvasGroup;
    [Stored] Button _dismissToastButton;
    [Stored] RectTransform _touchableArea;

    /// <summary>The place that holds the whole screen.</summary>
    [Stored] RectTransform _place;

    /// <summary>News of many lines stand on a higher banner.</summary>
    [Stored] RectTransform _words;

    // Below what the HUD has at the upper edge. A screen without the HUD has room in the middle of its header, or else below its tabs: no title and nobody's buttons are covered.
    [Stored] float _heightBelowHud = -62;
    [Stored] float _heightInHeader = -4;
    [Stored] float _heightBelowTabs = -164;

    /// <summary>Units of the screen in which a header has room for news.</summary>
    [Stored] float _wideHeader = 1500;
    [Stored] Animator _animator;

    /// <summary>The first that knows the kind of news shows them.</summary>
    [Stored] ToastWidget[] _widgets = [];
    [Stored] ToastLocaleSettings _localeSettings;
    [Stored] SteadyNews _steady;

    /// <summary>Where nothing may disturb. What was on its way comes later.</summary>
    [Stored] SectionID[] _ignoredSections = [];

    readonly SwipeRecognizer _swipe = new(SwipeDirection.All, 0.1f, 1) { TimeToSwipe = 0.5f };
    Toast? _currentToast;
    ToastWidget? _currentWidget;
    float _secondsLeft;
    float _secondsShown;
    bool _isHiding;
    float _usualHeight;

    /// <summary>When the player has put the window away; null while he sees it.</summary>
    DateTime? _leftAt;

    /// <summary>Since when a dialog has lain over them.</summary>
    DateTime? _coveredAt;

    /// <summary>Beside a tooltip they can be read.</summary>
    static bool IsCovered => ScreenManager.IsDialogShowing && ScreenManager.GetTopCanvas(UIPriority.Dialog, true)?.GetComponent<TooltipViewController>() == null;

    /// <summary>Such as the notes for whoever comes back.</summary>
    static bool IsMessageOpen => CanvasPackage.SchemaRenderApi?.IsCanvasOpen == true;

    /// <summary>Behind a dialog only dangers are told: all else would pass unseen.</summary>
    bool ShouldShowNextToast => CanvasContext is { ToastQueue.Count: > 0 } && !DialogueSystem.IsDialogueActive() && !TutorialManager.IsBlockingInput && !LabelObstacle.AreNewsHeld()
        && !IsMessageOpen
        && !_ignoredSections.Contains(Sections.CurrentSection) && !SemaphoreManager.IsActive(BlockToasts)
        && (CanvasContext.ToastQueue.Peek().Lasts != null || !IsCovered)
        && (CanvasContext.ToastQueue.Peek() is { ComesFirst: true } or { Lasts: not null } || Clock.UnscaledTime >= CanvasContext.QuietUntil && !MissionManager.Instance.IsTalkDue);

    bool IsResultNext => CanvasContext.ToastQueue.Peek().ComesFirst;

    protected override void OnCreated()
    {
        base.OnCreated();
        _usualHeight = _place.Size.Y;
        _visibilityController.DidHideEvent += OnDidHide;
        _dismissToastButton.Clicked.Add(OnDismissClick);
        _swipe.Recognized += SwipeComplete;
        Gestures.Add(_swipe);
        Sections.OnEnterSection += OnEnterSection;
        MissionManager.IsTellingResult = IsTellingResult;
    }

    protected override void OnDestroyed()
    {
        Gestures.Remove(_swipe);
        if (MissionManager.IsTellingResult == IsTellingResult)
            MissionManager.IsTellingResult = null;
        base.OnDestroyed();
    }

    protected override void OnUpdate()
    {
        _place.SetSize(_place.Size with { Y = Math.Max(_usualHeight, UiLayout.PreferredHeight(_words) + 2 * Margin) });
        var height = FindHeight();
        _place.AnchoredPosition = new Vector2(0, _currentToast == null ? height : float.Lerp(_place.AnchoredPosition.Y, height, Math.Min(1, Clock.UnscaledDelta * GivingWay)));
        // The game goes on while nobody looks at it, and what happens meanwhile is told afterwards.
        if (_isHiding || _leftAt != null)
            return;
        if (IsCovered)
            _coveredAt ??= DateTimeUtils.UtcNow;
        else
            ComeBack(ref _coveredAt);
        if (CanvasContext is { ToastQueue.Count: > 1 } && !ShouldShowNextToast)
            Keep(CanvasContext.ToastQueue.OrderByDescending(static toast => toast.Lasts != null));
        if (_currentToast == null)
        {
            DropWhatIsOver();
            if (ShouldShowNextToast)
                Present(CanvasContext.ToastQueue.Dequeue());
            return;
        }

        _secondsShown += Clock.UnscaledDelta;
        _canvasGroup.BlocksRaycasts = _secondsShown >= Arriving;
        if (_secondsShown >= ShortestWarning && IsOver(_currentToast))
        {
            Leave();
            return;
        }

        // A toast could lie over the next tap of a lesson or the title of a prize, and nobody reads while somebody talks, or behind a message.
        if (TutorialManager.IsBlockingInput || DialogueSystem.IsDialogueActive() || LabelObstacle.AreNewsHeld() || _currentToast.Lasts == null && IsMessageOpen)
        {
            PutOff(_currentToast);
            return;
        }

        if (_steady.IsAimedAt)
            return;
        if (_currentToast is { ComesFirst: false, Lasts: null } && ShouldShowNextToast && IsResultNext)
        {
            TellLater(_currentToast);
            ShowNext();
            return;
        }

        // What can't be seen, because something lies over it, keeps its time.
        if (_canvasGroup.Alpha < 0.99f || (_secondsLeft -= Clock.UnscaledDelta) > 0)
            return;
        DropWhatIsOver();
        var stays = _currentToast is { Lasts: not null } or { Timeout: ToastTimeout.None };
        if (ShouldShowNextToast)
        {
            if (stays)
                TellAgain(_currentToast);
            ShowNext();
        }
        else if (!stays)
        {
            Leave();
        }
    }

    protected override void OnPaused(bool paused)
    {
        if (paused)
        {
            _leftAt = DateTimeUtils.UtcNow;
            if (_currentToast != null && !_isHiding)
                PutOff(_currentToast);
        }
        else
        {
            ComeBack(ref _leftAt);
        }
    }

    /// <summary>After a while a dozen would follow each other: for most there are badges.</summary>
    void ComeBack(ref DateTime? left)
    {
        if (DateTimeUtils.UtcNow - left > _shortAbsence)
            Keep(CanvasContext.ToastQueue.Where(static toast => toast.ComesFirst || toast.Lasts != null || DateTimeUtils.UtcNow - toast.Since <= _shortAbsence));
        left = null;
    }

    void Keep(IEnumerable<Toast> toasts)
    {
        var kept = toasts.ToList();
        CanvasContext.ToastQueue.Clear();
        kept.ForEach(CanvasContext.ToastQueue.Enqueue);
    }

    /// <summary>Shows it in place of what is there.</summary>
    void ShowNext()
    {
        _steady.TakeLatePresses();
        Present(CanvasContext.ToastQueue.Dequeue());
        _animator.SetTrigger(RefreshHash);
    }

    /// <summary>Closes by itself.</summary>
    void Leave()
    {
        _steady.TakeLatePresses();
        DismissCurrentToast();
    }

    /// <summary>What stays until the player has dealt with it holds nobody back for longer than it takes to find and read.</summary>
    bool IsTellingResult() => _currentToast is { ComesFirst: true } toast && (toast.Timeout != ToastTimeout.None || _secondsShown < FindingTime) || ShouldShowNextToast && IsResultNext;

    float FindHeight()
    {
        var room = (RectTransform)_place.Parent!;
        var height = Hub.HudManager.IsPanelVisible(HUDElements.Resources) ? _heightBelowHud : room.Rect.Width >= _wideHeader && _place.Rect.Height - _heightInHeader <= HeaderHeight ? _heightInHeader : _heightBelowTabs;
        // Where they make way for one obstacle, there may be another. What a full header leaves below it belongs to the tabs.
        while (LabelObstacle.FindUnderNews(_place, height) is { } lowerEdge)
            height = height == _heightInHeader && lowerEdge > -HeaderHeight ? _heightBelowTabs : lowerEdge - LabelObstacle.NewsGap;
        return height;
    }

    /// <summary>The next one may have waited for a long time.</summary>
    void DropWhatIsOver()
    {
        while (ShouldShowNextToast && CanvasContext.ToastQueue.Peek() is var next && IsOver(next))
            CanvasContext.ToastQueue.Dequeue();
    }

    static bool IsOver(Toast toast) => toast.Lasts?.Invoke() == false || toast.IsStillTrue?.Invoke() == false;

    void Present(Toast toast)
    {
        ReleaseWidget();
        (_currentToast, _secondsLeft, _secondsShown) = (toast, _localeSettings.ToastTimeout(toast.Timeout), 0);
        CanvasContext.Shown = toast;
        _canvasGroup.BlocksRaycasts = false;
        _animator.SetInteger(StateHash, (int)toast.State);
        _currentWidget = _widgets.First(widget => widget.Shows(toast.State));
        _currentWidget.BindDataContext(null, toast);
        _secondsLeft += _currentWidget.SecondsBeforeWords;
        SemaphoreManager.RaiseSemaphore(MilitaryMightWidget.BlockingHash);
        ScreenManager.MoveOnTop(canvasController, UIPriority.Hud);
        _visibilityController.Show();
        toast.ShowEvent.Post();
        toast.Told?.Invoke();
        if (toast.IsTriumph)
            MusicController.PlayMoment("Victory");
    }

    void DismissCurrentToast(int way = Upwards)
    {
        SemaphoreManager.ClearSemaphore(MilitaryMightWidget.BlockingHash);
        if (_currentToast == null || _isHiding)
            return;
        _isHiding = true;
        _visibilityController.Hide(way);
    }

    void OnDidHide(IVisibilityHandler handler, object? context)
    {
        (_currentToast, _isHiding) = (null, false);
        if (CanvasContext != null)
            CanvasContext.Shown = null;
        ReleaseWidget();
    }

    void ReleaseWidget()
    {
        if (_currentWidget != null)
            _currentWidget.ReleaseDataContext();
        _currentWidget = null;
    }

    void OnDismissClick()
    {
        if (_currentToast is not { } toast || _isHiding || _swipe.Velocity > 0 && _swipe.State != GestureState.Possible)
            return;
        if (toast.Lasts?.Invoke() != true)
        {
            toast.ToastWasClicked = true;
            DismissCurrentToast();
        }

        if (toast.ClickCallback is { } lead)
            Hub.SectionManager.WhenThere(() => lead(toast));
    }

    void SwipeComplete(SwipeRecognizer swipe)
    {
        if (_currentToast == null || !_touchableArea.ContainsScreenPoint(swipe.StartPosition))
            return;

        // For whoever reads from the right, the screen is turned round, and the finger isn't.
        var side = swipe.Direction switch { SwipeDirection.Left => -Fonts.Side, SwipeDirection.Right => Fonts.Side, _ => 0 };
        DismissCurrentToast(side < 0 ? ToTheLeft : side > 0 ? ToTheRight : Upwards);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase != SectionEnterPhases._03_ActivateSection || _currentToast is not { ToastWasClicked: false } toast || _isHiding)
            return CheckFeedback.Ok;

        if (_ignoredSections.Contains(status.NextSection))
            PutOff(toast);
        else if (toast.Timeout == ToastTimeout.None && _secondsShown >= ReadingTime)
            DismissCurrentToast();
        return CheckFeedback.Ok;
    }

    /// <summary>Keeps a toast until nothing is in its way.</summary>
    void PutOff(Toast toast)
    {
        TellLater(toast);
        DismissCurrentToast();
    }

    /// <summary>Nobody is told twice what they have read.</summary>
    void TellLater(Toast toast)
    {
        if (toast.Lasts != null || toast.Timeout == ToastTimeout.None || _localeSettings.ToastTimeout(toast.Timeout) - _secondsLeft < ReadingTime)
            TellAgain(toast);
    }

    /// <summary>What has been read makes way for what is new.</summary>
    void TellAgain(Toast toast)
    {
        if (toast.IsToldOnce && _secondsShown >= ReadingTime)
            return;
        toast.ComesFirst &= _secondsShown < ReadingTime;
        CanvasContext.ToastQueue.Enqueue(toast);
    }
}
