using System.Collections;

namespace Vantro.Orvex.Navigation;

/// <summary>Offers to send the chosen fleet to a place in space, with the time that it takes, or says why it can't go.</summary>
public class SetCourseWidget : MapPanelWidget
{
    [Stored] SemaphoreButtonListener _setCourseButton;
    [Stored] SemaphoreButtonListener _joinWaveDefenseButton;
    [Stored] SemaphoreButtonListener _invalidActionButton;
    [Stored] TextLocalizer _invalidActionText;
    [Stored] VisibilityController _visibilityController;
    [Stored] Animator _animator;
    [Stored] TimerWidget _engagingTimer;

    /// <summary>Holds the time.</summary>
    [Stored] SceneObject _way;

    /// <summary>Holds the order to go and the bookmark.</summary>
    [Stored] SceneObject _orders;
    [Stored] SceneObject _outOfSystemObject;
    [Stored] BookmarkWidget _bookmarkWidget;
    [Stored] MultipleResourcesWidget _toll;
    [Stored] float _doubleClickUISuppressionTime = 0.5f;

    AnimatorParameterInfo _tolledAnimatorParameter;
    Routine? _suppression;
    bool _isVisible;

    public SemaphoreButtonListener SetCourseButton => _setCourseButton;
    public SemaphoreButtonListener JoinWaveDefenseButton => _joinWaveDefenseButton;
    public SemaphoreButtonListener InvalidActionButton => _invalidActionButton;

    /// <summary>Before the first offer its buttons are there already, unseen.</summary>
    public bool IsOffering => _isVisible;

    protected override bool IsFollowing => _isVisible;

    protected override void OnStarted()
    {
        base.OnStarted();
        _tolledAnimatorParameter = new AnimatorParameterInfo(_animator, "Tolled");
    }

    /// <summary>Hides it at once.</summary>
    public void Hide() => _visibilityController.Hide(instant: true);

    protected override void OnDidBindContext() => Hear(ref InputEvents.OnDoubleClickComplete, OnDoubleClickComplete);

    protected override void SetWidgetData()
    {
        switch (m_context.InputInteractionType)
        {
            case InputInteractionType.TapLocationScanLoading:
                break;
            case InputInteractionType.TapLocationScanLoaded:
                SetScanData();
                break;
            case InputInteractionType.TapEmptySpace when IsThereAnythingToSay:
                Offer();
                break;
            default:
                _visibilityController.Hide();
                _setCourseButton.Interactable = false;
                _isVisible = false;
                break;
        }

        if (LocalPlayer.SelectedFleet?.PlannedCourse is { } course)
        {
            _engagingTimer.BindDataContext(DataProvider, course);
            _engagingTimer.RefreshAppearance();
            _toll.Present(DataProvider, course.Toll);
        }

        if (NavigationSectionManager.Instance != null)
        {
            _bookmarkWidget.BindDataContext(DataProvider, CreateBookmark());
            _bookmarkWidget.RefreshAppearance();
            if (GameWorldManager.Instance.TryGetGalaxyNode(NavigationManager.Current.ViewData.ViewingAddress, out var node))
            {
                _bookmarkWidget.SceneObject.SetActive(!node.IsWaveDefense);
                _orders.SetActive(!node.IsWaveDefense || _setCourseButton.SceneObject.ActiveSelf);
            }
        }

        if (m_context.Way?.FleetObstacle == WayObstacle.Disrupted)
            _setCourseButton.Interactable = false;
    }

    /// <summary>Not while the system is still being loaded: then nobody knows a way yet, nor why there is none.</summary>
    bool IsThereAnythingToSay =>
        m_context.Way?.LaneObstacle == WayObstacle.None || m_context.InvalidActionTextContext.Identifier.Length > 0 || WaveDefenseManager.Instance.IsActiveSystemWaveDefense();

    void Offer()
    {
        var canGo = m_context.Way?.LaneObstacle == WayObstacle.None;
        var obstacle = WaveDefenseInaccessibleReason.None;
        if (!canGo)
        {
            obstacle = WaveDefenseManager.Instance.IsInWaveDefenseSystemAndCanJoin();
            // No way leads to a star that is defended in waves, so the button would have no words.
            if (obstacle != WaveDefenseInaccessibleReason.None && m_context.InvalidActionTextContext.Identifier.Length == 0)
                m_context.SetInvalidActionContext(WaveDefenseManager.Instance.GetInaccessibleLocaleTextForReason(obstacle));
        }

        _joinWaveDefenseButton.SceneObject.SetActive(!canGo && obstacle == WaveDefenseInaccessibleReason.None);
        _invalidActionButton.SceneObject.SetActive(!canGo && obstacle != WaveDefenseInaccessibleReason.None || !m_context.ValidNavigationInput);
        _setCourseButton.SceneObject.SetActive(canGo);
        _way.SetActive(canGo);
        _outOfSystemObject.SetActive(!m_context.CourseInSameSystem);

        NamePlace();
        _invalidActionText.SetContext(m_context.InvalidActionTextContext);
        _visibilityController.Show();
        _setCourseButton.Interactable = true;
        _isVisible = true;
        _animator.SetParameter(_tolledAnimatorParameter, m_context.Way?.Tolls.Count > 0);
    }

    void SetScanData() => m_context.ScanResult = null;

    void OnDoubleClickComplete()
    {
        if (_suppression != null)
            StopRoutine(_suppression);
        _suppression = StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return _doubleClickUISuppressionTime;
            _suppression = null;
        }
    }
}
