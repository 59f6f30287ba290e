namespace Vantro.Client.UI;

/// <summary>
/// A widget whose shown value glides to a new one. While it does, it is drawn in each frame; a widget that is switched off shows the
/// end at once.
/// </summary>
public abstract class LerpingWidget<T1, T2> : Widget<T1>, ITickable where T2 : Lerper<T1>, new()
{
    [Stored(Optional = true)] protected LerpSettings? _lerpSettingsV2;

    protected T2 _lerper = null!;

    protected override void OnCreated() => MakeLerper();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _refreshTicker?.Subscribe(this);
        _lerper.SetLerpSettings(_lerpSettingsV2);
    }

    protected override void OnDisabled() => _refreshTicker?.Unsubscribe(this);

    public virtual bool Tick(float deltaTime)
    {
        if (_lerper.IsLerpStarted)
            RaiseAboutToRefresh();
        if (!_lerper.Tick(deltaTime))
            return false;

        Redraw();
        if (_lerper.IsLerpCompleted)
            RaiseDidRefresh();
        return true;
    }

    /// <summary>Begins to glide to the context. False when there is nowhere to go.</summary>
    public virtual bool StartLerp() => false;

    public override void RefreshAppearance()
    {
        if (!Alive.IsAlive(m_context))
            return;
        if (IsActiveAndEnabled && (_lerper.IsLerping || StartLerp()))
        {
            // Each step of the glide draws it.
            IsUndrawn = false;
            return;
        }

        RaiseAboutToRefresh();
        _lerper?.Snap();
        Redraw();
        RaiseDidRefresh();
    }

    void Redraw()
    {
        if (_lerper == null)
            MakeLerper();
        if (Alive.IsAlive(m_context))
            OneByOne.Try(this, "while it was drawn", static widget => widget.SetWidgetData());
        else
            OneByOne.Try(this, "while it was emptied", static widget => widget.ClearWidgetData());
    }

    void MakeLerper()
    {
        _lerper = new T2();
        _lerper.SetLerpSettings(_lerpSettingsV2);
    }
}
