namespace Vantro.Client.UI;

/// <summary>
/// A player's power, which counts up or down to a new value. It waits until the game lets it, so that the player sees it move, and no news
/// come in the way meanwhile.
/// </summary>
public class MilitaryMightWidget : LerpingWidget<IHasMilitaryMight, MilitaryMightLerper>
{
    /// <summary>While a lock of this category is up, the power stays as it is shown.</summary>
    public static readonly int BlockingHash = NameHash.Of("MilitaryMightBlockingFlag");

    const int ToastBlockSeconds = 2;

    readonly int LerpDownHash = NameHash.Of("LerpDown");
    readonly int LerpUpHash = NameHash.Of("LerpUp");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _militaryMight;

    /// <summary>Draws on request also while updates are held back.</summary>
    [Stored] OverridableBool _respondsToNormalRefresh;

    readonly MilitaryMightContainer _seen = new();

    /// <summary>The fleet whose power was seen.</summary>
    IHasMilitaryMight? _seenOf;
    IHasMilitaryMight? _previous;
    bool _updateBlocked = true;

    bool WasSeen => ReferenceEquals(_seenOf, m_context);

    protected override void OnCreated()
    {
        base.OnCreated();
        SemaphoreManager.SemaphoreActivatedEvent += OnActivated;
        SemaphoreManager.SemaphoreReleasedEvent += OnReleased;
        SemaphoreManager.SemaphoreTimeoutEvent += OnReleased;
        DidRefreshEvent += OnFirstRefresh;
    }

    protected override void OnDestroyed()
    {
        DidRefreshEvent -= OnFirstRefresh;
        base.OnDestroyed();
    }

    public override void RefreshAppearance()
    {
        if (!_updateBlocked || _respondsToNormalRefresh)
            base.RefreshAppearance();
    }

    /// <param name="force">Whatever holds it back.</param>
    public void RefreshAppearance(bool force)
    {
        if (force)
        {
            UserProfileManager.Instance.InitialUpdateComplete = true;
            _updateBlocked = false;
        }

        RefreshAppearance();
    }

    /// <summary>Glides from the value that the player has seen to the present one.</summary>
    public override bool StartLerp()
    {
        if (_lerper == null)
        {
            Debug.LogError("MilitaryMightWidget::StartLerp – Cannot lerp as the required field of _lerper is null!");
            return false;
        }

        if (m_context == null || SemaphoreManager.IsActive(BlockingHash))
            return false;

        var source = _lerper.IsLerping ? _lerper.Result : WasSeen ? _seen : _previous;
        if (m_context.IsSameValue(source))
            return false;

        _lerper.Lerp(source, m_context);
        if (!_lerper.IsLerping)
            return false;

        _animator.SetTriggerSafe(_lerper.LerpingDown ? LerpDownHash : LerpUpHash);
        SemaphoreManager.RaiseSemaphore(ToastViewController.BlockToasts, 0, ToastBlockSeconds);
        return true;
    }

    protected override void OnDidBindContext()
    {
        _previous = (m_context as IHistoryTracker<IHasMilitaryMight>)?.PreviousValues;
        Show(WasSeen ? _seen : m_context);
    }

    protected override void OnAboutToReleaseContext() => _previous = null;

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if (!_updateBlocked)
            RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        var shown = _lerper is { IsLerping: true, Result: { } gliding } ? gliding : m_context;
        (_seenOf, _seen.MilitaryMightAccessor) = (m_context, shown.MilitaryMightAccessor);
        Show(shown);
    }

    void Show(IHasMilitaryMight shown) => _militaryMight.SetTextParameters(shown.MilitaryMightAccessor);

    void OnFirstRefresh(IRefreshHandler widget)
    {
        DidRefreshEvent -= OnFirstRefresh;
        UserProfileManager.Instance.UpdatedSerializedPowerValue();
    }

    void OnActivated(int category, long identifier) => _updateBlocked |= category == BlockingHash;

    void OnReleased(int category, long identifier)
    {
        if (category == BlockingHash)
            RefreshAppearance(true);
    }
}
