using System;
using System.Linq;
using System.Numerics;
using Vantro.Client.Audio;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Dialogue;
using Vantro.Orvex.Tutorial;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.HUD;

/// <summary>
/// Shows the news one after the other: each slides in, stays for its time, and makes way for the next without a gap. A click leads to what
/// they are about, a swipe throws them away.
/// </summary>
public class ToastViewController : ViewController<ToastUIContext>
{
    /// <summary>While a lock of this category is up, nothing new comes.</summary>
    public static readonly int BlockToasts = NameHash.Of("BlockToasts");

    /// <summary>Between the news and what stands over them.</summary>
    const float Gap = 10;

    /// <summary>How quickly they give way to what appears above them.</summary>
    const float GivingWay = 12;

    static readonly int StateHash = NameHash.Of("State");
    static readonly int RefreshHash = NameHash.Of("RefreshTrigger");

    [Stored] VisibilityController _visibilityController = null!;
    [Stored] CanvasGroup _canvasGroup = null!;
    [Stored] Button _dismissToastButton = null!;
    [Stored] RectTransform _touchableArea = null!;

    /// <summary>Holds all of it.</summary>
    [Stored] RectTransform _place = null!;

    // Below what the HUD has at the upper edge, or over the header of a screen without the HUD: nobody's buttons are covered.
    [Stored] float _heightBelowHud = -62;
    [Stored] float _heightOverHeader = -4;
    [Stored] Animator _animator = null!;

    /// <summary>The first that knows the kind of news shows them.</summary>
    [Stored] ToastWidget[] _widgets = [];
    [Stored] ToastLocaleSettings _localeSettings = null!;

    /// <summary>Where nothing may disturb. What was on its way comes later.</summary>
    [Stored] SectionID[] _ignoredSections = [];

    readonly SwipeRecognizer _swipe = new(SwipeDirection.All, 0.1f, 1) { TimeToSwipe = 0.5f };
    Toast? _currentToast;
    ToastWidget? _currentWidget;
    float _secondsLeft;
    bool _isHiding;

    bool ShouldShowNextToast => CanvasContext is { ToastQueue.Count: > 0 } && !DialogueSystem.IsDialogueActive() && !TutorialManager.IsBlockingInput
        && !_ignoredSections.Contains(Hub.SectionManager.CurrentSection) && !SemaphoreManager.Instance.IsActive(BlockToasts);

    protected override void OnCreated()
    {
        base.OnCreated();
        _visibilityController.DidHideEvent += OnDidHide;
        _dismissToastButton.Clicked.Add(OnDismissClick);
        _swipe.Recognized += SwipeComplete;
        Gestures.Add(_swipe);
        Hub.SectionManager.OnEnterSection += OnEnterSection;
    }

    protected override void OnDestroyed()
    {
        Gestures.Remove(_swipe);
        if (Hub.Initialized)
            Hub.SectionManager.OnEnterSection -= OnEnterSection;
        base.OnDestroyed();
    }

    protected override void OnUpdate()
    {
        var height = FindHeight();
        _place.AnchoredPosition = new Vector2(0, _currentToast == null ? height : float.Lerp(_place.AnchoredPosition.Y, height, Math.Min(1, Clock.UnscaledDelta * GivingWay)));
        if (_isHiding)
            return;
        if (_currentToast == null)
        {
            DropWhatIsOver();
            if (ShouldShowNextToast)
                Present(CanvasContext.ToastQueue.Dequeue());
            return;
        }

        if (_currentToast.Lasts?.Invoke() == false)
        {
            DismissCurrentToast();
            return;
        }

        // What can't be seen, because something lies over it, keeps its time.
        if (_currentToast.Timeout == ToastTimeout.None || _canvasGroup.Alpha < 0.99f || (_secondsLeft -= Clock.UnscaledDelta) > 0)
            return;
        DropWhatIsOver();
        if (ShouldShowNextToast)
        {
            if (_currentToast.Lasts != null)
                CanvasContext.ToastQueue.Enqueue(_currentToast);
            Present(CanvasContext.ToastQueue.Dequeue());
            _animator.SetTrigger(RefreshHash);
        }
        else if (_currentToast.Lasts == null)
        {
            DismissCurrentToast();
        }
    }

    float FindHeight()
    {
        var height = Hub.HudManager.IsPanelVisible(HUDElements.Resources) ? _heightBelowHud : _heightOverHeader;
        var room = (RectTransform)_place.Parent!;
        foreach (var obstacle in LabelObstacle.Shown)
        {
            if (!obstacle.StopsNews || !obstacle.IsSeen)
                continue;
            var lowerEdge = (obstacle.UiTransform!.ScreenRect.Min.Y - room.ScreenRect.Max.Y) * room.Rect.Width / room.ScreenRect.Width;
            height = Math.Min(height, lowerEdge - Gap);
        }

        return height;
    }

    /// <summary>The next one may have waited for a long time.</summary>
    void DropWhatIsOver()
    {
        while (ShouldShowNextToast && CanvasContext.ToastQueue.Peek() is var next && (next.Lasts?.Invoke() == false || next.IsStillTrue?.Invoke() == false))
            CanvasContext.ToastQueue.Dequeue();
    }

    void Present(Toast toast)
    {
        ReleaseWidget();
        (_currentToast, _secondsLeft) = (toast, _localeSettings.ToastTimeout(toast.Timeout));
        _animator.SetInteger(StateHash, (int)toast.State);
        _currentWidget = _widgets.First(widget => widget.Shows(toast.State));
        _currentWidget.BindDataContext(null, toast);
        SemaphoreManager.Instance.RaiseSemaphore(MilitaryMightWidget.BlockingHash);
        ScreenManager.MoveOnTop(canvasController, UIPriority.Hud);
        _visibilityController.Show();
        Hub.Events.EventMessenger.PostEvent(toast.ShowEvent, null);
        if (toast.IsTriumph)
            MusicController.PlayMoment("Victory");
    }

    void DismissCurrentToast()
    {
        SemaphoreManager.Instance.ClearSemaphore(MilitaryMightWidget.BlockingHash, SemaphoreManager.Reason.Unspecified);
        if (_currentToast == null || _isHiding)
            return;
        _isHiding = true;
        _visibilityController.Hide();
    }

    void OnDidHide(IVisibilityHandler handler, object context)
    {
        (_currentToast, _isHiding) = (null, false);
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
        if (toast.Lasts == null)
        {
            toast.ToastWasClicked = true;
            DismissCurrentToast();
        }

        toast.ClickCallback?.Invoke(toast);
    }

    void SwipeComplete(SwipeRecognizer swipe)
    {
        if (_currentToast != null && _touchableArea.ContainsScreenPoint(swipe.StartPosition))
            DismissCurrentToast();
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._03_ActivateSection && _currentToast is { ToastWasClicked: false } toast && !_isHiding && _ignoredSections.Contains(status.NextSection))
        {
            CanvasContext.ToastQueue.Enqueue(toast);
            DismissCurrentToast();
        }

        return CheckFeedback.Ok;
    }
}
