using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>
/// Runs a screen, or a part of one, for a feature. It finds the screen above it by itself, follows the screen's context
/// when that is a T, and hears when the screen is about to show and to hide.
/// </summary>
public abstract class ViewController<T> : ViewController, IFocusHandler, ISceneComponent
{
    [AllowNull] protected CanvasController m_canvasController;
    [AllowNull] protected T m_context;

    bool _initialized;

    // Never cleared: after the first show every hide is told.
    bool _wasShown;

    /// <summary>The screen's context; null when it is of another type.</summary>
    public T CanvasContext
    {
        get
        {
            InitializeOnce();
            return m_context;
        }
    }

    public bool Initialized => _initialized;
    public virtual SceneObject? FocusCandidate => null;

    protected CanvasController canvasController
    {
        get
        {
            InitializeOnce();
            return m_canvasController;
        }
    }

    protected override void OnCreated() => InitializeOnce();

    protected override void OnStarted() => InitializeOnce();

    protected override void OnDestroyed()
    {
        ForgetShow();
        if (_initialized && m_canvasController != null)
            LeaveContext();
    }

    public virtual bool ResetFocus() => false;

    protected virtual void AboutToShow()
    {
    }

    protected virtual void AboutToHide()
    {
    }

    protected virtual void OnDidBindCanvasContext()
    {
    }

    /// <summary>The context can still be read.</summary>
    protected virtual void OnAboutToReleaseCanvasContext()
    {
    }

    /// <summary>For boxes and cards, which belong to the page below: hears <see cref="SectionManager.Leaving"/>, as a link may lead away from it.</summary>
    protected CheckFeedback CloseWithSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._02_Deactivate)
            canvasController.Hide();
        return CheckFeedback.Ignore;
    }

    void InitializeOnce()
    {
        if (!_initialized)
            _initialized = Initialize();
    }

    bool Initialize()
    {
        if (m_canvasController == null)
            m_canvasController = GetComponentInParent<CanvasController>(true);

        if (m_canvasController != null)
        {
            m_canvasController.AboutToShowEvent += OnCanvasAboutToShow;
            m_canvasController.AboutToHideEvent += OnCanvasAboutToHide;
            m_canvasController.CanvasContextWasBoundEvent += OnCanvasContextWasBound;
            if (m_canvasController.Context is T context)
            {
                // Whoever is told asks for the context again.
                (m_context, _initialized) = (context, true);
                Bind(OnDidBindCanvasContext);
                return true;
            }
        }

        ReleaseCanvasContext();
        return m_canvasController != null;
    }

    void ReleaseCanvasContext()
    {
        LeaveContext();
        m_context = default;
    }

    void LeaveContext()
    {
        ForgetContext();
        if (m_context is not null)
            OneByOne.Try(this, "when its screen was to let go of what it showed", static part => part.OnAboutToReleaseCanvasContext());
    }

    void OnCanvasAboutToShow(IVisibilityHandler screen, object? context)
    {
        if (m_context is null)
            Initialize();
        _wasShown = true;
        TellOfShow(AboutToShow);
    }

    void OnCanvasAboutToHide(IVisibilityHandler screen, object? context)
    {
        ForgetShow();
        if (_wasShown)
            OneByOne.Try(this, "when its screen went", static part => part.AboutToHide());
    }

    void OnCanvasContextWasBound()
    {
        ReleaseCanvasContext();
        if (m_canvasController != null && m_canvasController.Context is T context)
        {
            m_context = context;
            Bind(OnDidBindCanvasContext);
        }
    }
}
